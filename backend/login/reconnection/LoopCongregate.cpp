#include "backend/login/reconnection/LoopCongregate.h"

#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/game-server/IGameServer.h"
#include "backend/services/account/LoopTokenRedirect.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

auto LoopCongregate::GoToServerAsync(std::string loopToken) -> Task<Outcome> {
    using enum CongregateErrorReason;
    if (_network->UsingLocalGameServer) co_return std::nullopt;
    if (!_login->IsAvailable()) co_return CongregateError(NoLoginServicesAvailable);
    try {
        const SfcRequestPtr login = co_await _login->GetRequestAsync();
        if (login->IsError()) co_return CongregateError(ThirdPartyError, login->Error());
        if (Outcome error = co_await ConnectAsync(login, std::move(loopToken))) co_return error;
    } catch (const std::exception&) {
        co_return CongregateError(Unknown, std::current_exception());
    }
    if (_endpoint->State() == SfcConnectivityState::Connected) co_return std::nullopt;
    co_return CongregateError(
        _endpoint->State() == SfcConnectivityState::Disconnected ? ConnectionFailed : ConnectionStillPending);
}

auto LoopCongregate::ConnectAsync(SfcRequestPtr login, std::string loopToken) -> Task<Outcome> {
    if (!login) co_return CongregateError(CongregateErrorReason::MissingRequest);
    if (loopToken.empty()) co_return CongregateError(CongregateErrorReason::InvalidLoopToken);

    WebServices::LoopTokenRedirect redirect({std::move(loopToken)});
    co_await redirect.SendAsync();
    if (!redirect.Continue()) co_return CongregateError(redirect.RequestError());
    // Nothing on the status route checks its answers.
    if (!redirect.HasPayloadData() || redirect.Payload->data->gameserverFqdn.empty())
        throw ResponseParsingException("Expected data in response, but received null.");

    const auto& [token, host] = *redirect.Payload->data;
    const AddressInformation present = _network->GameServer().value();
    if (EqualsIgnoreCase(host, present.Hostname)) co_return std::nullopt;

    const AddressInformation target{host, present.Port};
    _gameServer->Disconnect();
    _network->SetGameServer(target);
    _token->Set(token);
    co_await _gameServer->ConnectAsync(std::move(login), target);
    co_return std::nullopt;
}

}  // namespace OvrinNet
