#include "backend/login/methods/LoginTask.h"

#include "backend/core/errors/LoginException.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/login/flow/IBootstrap.h"
#include "backend/login/messages/LoginRequest.h"
#include "backend/login/methods/LoginContext.h"
#include "backend/login/methods/LoginService.h"
#include "backend/services/status/StatusInfo.h"
#include "support/system/CommandLine.h"

namespace OvrinNet {

Routine LoginTask::Run(LoginThirdPartyIdentifierProvider identifiers, std::optional<Guid> di2SessionId) {
    return Run(Guarded(LogIn(std::move(identifiers), di2SessionId)));
}

std::shared_ptr<BaseLoginResponse> LoginTask::LastResponse() const {
    return _request ? std::dynamic_pointer_cast<BaseLoginResponse>(_request->GetResponse()) : nullptr;
}

Routine LoginTask::LogIn(LoginThirdPartyIdentifierProvider identifiers, std::optional<Guid> di2SessionId) {
    co_yield Authenticate();
    if (Continue())
        co_yield MakeRequest(std::bind_front(&ProofSource::GetProofAsync, &_method.Proofs()),
                             MakeLoginRequest);
    if (Continue()) {
        Complete(identifiers, di2SessionId);
        if (!_request->IsError()) co_yield Connect();
        if (Continue() && _request->IsError()) FailWith(LoginRequestException(_request->Error()));
    }
    _method.OnLoginEnded(*this);
}

void LoginTask::Complete(const LoginThirdPartyIdentifierProvider& identifiers,
                         std::optional<Guid> di2SessionId) {
    auto& parameters = dynamic_cast<LoginParameters&>(*_request);
    _context.RequestHelper->Fill(parameters);
    parameters.DI2SessionUUID = di2SessionId.value_or(Guid());
    if (!identifiers) return;
    try {
        LoginThirdPartyIdentifiers filled;
        identifiers(filled);
        parameters.ThirdPartyIdentifiers = std::move(filled);
    } catch (const std::exception&) {
        // Attribution is no reason to keep a player out.
    }
}

Routine LoginTask::Connect() {
    const AddressInformation address = Address();
    if (!address.IsValid()) {
        _request->Fail(std::make_exception_ptr(
            InvalidOperationException("The address of the game server isn't known.")));
        co_return;
    }
    const Task<> connecting = _context.GameServer->ConnectAsync(_request, address);
    co_yield WaitUntil([&] { return connecting.IsCompleted(); });
    // Else it would go on to log in with nobody waiting for it.
    if (!connecting.IsCompleted()) _context.GameServer->Disconnect();
}

AddressInformation LoginTask::Address() const {
    const NetworkInformation& network = *_context.Network;
    const auto& status = _context.StatusInfo->Info();
    std::string host =
        CommandLine::Global().GetArgumentOrDefault("hostName", _context.Bootstrap->GameServer).value_or("");
    if (host.empty()) host = network.GameServerUrl;
    if (host.empty() && status) host = status->Fqdn;
    return {std::move(host), network.GameServerPort.value_or(status ? status->Port : 0)};
}

}  // namespace OvrinNet
