/*
 * Runs the chat's connection around the channels of the base class. `ConnectAsync` starts up to
 * three attempts, each of which logs in, renews the channels' tokens and subscribes. `Tick` drives
 * the endpoint, renews tokens shortly before they expire and counts down to hanging up once the
 * game server is gone. `_connecting` and `_refreshing` keep a tick from starting a refresh beside
 * either job, and `Disconnect` cancels both through one token source.
 */
#include "backend/chat/ChatClient.h"

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/session/LoginWithToken.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

namespace {

constexpr std::chrono::minutes RefreshAhead{5};

/// Always succeeds: the game can be played without its chat.
class AutoConnectTask final : public LegacyTask {
public:
    explicit AutoConnectTask(Ref<ChatClient> chat) : _chat(std::move(chat)) {}

private:
    // Polls the connection instead of awaiting it, so its failure isn't thrown into the login.
    Routine RunImpl() override {
        if (!_chat || _chat->IsDisabled() || !_chat->AutoConnectOnLogin) co_return;
        for (const Task<> connecting = _chat->ConnectAsync(); !connecting.IsCompleted() && Continue();)
            co_yield NextFrame;
    }

    const Ref<ChatClient> _chat;
};

}  // namespace

ChatClient::ChatClient(Ref<SfcContext> context, Ref<LanguageInformation> language,
                       Ref<NetworkInformation> network, Ref<SfcToken> token, Ref<Connectivity> connectivity,
                       Ref<ConnectivityController> controller, Ref<IGameServer> gameServer,
                       Ref<PostLoginTasks> postLoginTasks)
    : ChatChannels(context, std::move(language)),
      _context(context),
      _network(std::move(network)),
      _token(std::move(token)),
      _connectivity(std::move(connectivity)),
      _controller(std::move(controller)),
      _postLoginTasks(std::move(postLoginTasks)),
      _autoConnect(std::make_shared<AutoConnectTask>(this)) {
    _postLoginTasks->Add(_autoConnect);
    gameServer->Disconnected += Bind<&ChatClient::OnGameServerLost>(this);
    Endpoint().ConnectivityChanged() += Bind<&ChatClient::OnConnectivityChanged>(this);
}

ChatClient::~ChatClient() {
    EndLife();
    _postLoginTasks->CancelAndRemove(_autoConnect);
}

bool ChatClient::IsDisabled() const {
    return _context->Disabled->IsDisabled(ServiceName) || !_network->Chat || !_network->Chat->IsValid();
}

Task<> ChatClient::ConnectAsync() {
    _timeUntilDisconnect.reset();
    const bool isInUse = Endpoint().State() != SfcConnectivityState::Disconnected;
    if (IsDisabled() && isInUse) Disconnect();
    if (IsDisabled() || !_token->IsValid()) return FromCanceled();

    const auto accountId = _context->Account->Identifier();
    // The exchange runs only if there is an account id, so a missing one doesn't wipe the last.
    // After 7, an id of 9 gives false and is remembered; a first id gives false too, as there was
    // none before.
    const bool isSameAccount = accountId && accountId == std::exchange(_lastAccountId, accountId);
    if (isInUse && isSameAccount) return CompletedTask();
    if (isInUse) Disconnect();
    if (!isSameAccount) ClearChannels();
    // A `Disconnect` above has replaced the token source, so the token has to be taken here, after
    // it.
    return _connecting = TryToConnect(_untilDisconnect.Token());
}

Task<> ChatClient::TryToConnect(CancellationToken cancellation) {
    std::exception_ptr failure;
    for (int attempt = 0; attempt < MaxReconnectionAttempts; ++attempt) {
        try {
            co_await Attempt(cancellation);
            co_return;
        } catch (...) {
            failure = std::current_exception();
        }
        // Must come before the next line: after a cancellation the endpoint may already serve a
        // newer connection, which this older attempt must not close.
        cancellation.ThrowIfCancellationRequested();
        Endpoint().Disconnect(failure);
    }
    // The loss that has ended the last attempt may be told only after it.
    _attemptedReconnect = true;
    ConnectionAttemptFailed(std::make_exception_ptr(
        DisconnectionException("All attempts at connecting to the server failed.", failure)));
    std::rethrow_exception(failure);
}

Task<> ChatClient::Attempt(CancellationToken cancellation) {
    co_await Endpoint().ConnectAsync(
        _network->Chat.value_or(AddressInformation()),
        std::bind_front(LoginWithToken, _context->Account, Ref(&Endpoint()), _token));
    _controller->Trigger(ConnectivityTags::Chat, ConnectivityState::Connected);
    co_await RefreshTokensAsync(LatestDateTime, cancellation);
    // The connection can be lost while tokens are fetched, and the subscription then completes
    // without sending; this keeps `Connected` from being raised for it.
    if (!IsConnected()) throw ChatOfflineException();
    Connected();
}

void ChatClient::Disconnect() {
    _timeUntilDisconnect.reset();
    // The new source is in place before the old one is cancelled, so whatever the cancellation
    // sets off already finds the new one.
    std::exchange(_untilDisconnect, {}).Cancel();
    _refreshing = CompletedTask();
    Endpoint().Disconnect();
    Disconnected();
}

void ChatClient::Tick(TimeSpan elapsed) {
    if (Endpoint().State() == SfcConnectivityState::Disconnected) return;
    // With 0.3 seconds left, a frame of 0.5 gives -0.2 and hangs up.
    if (_timeUntilDisconnect && (*_timeUntilDisconnect -= elapsed) <= TimeSpan::zero()) return Disconnect();
    Endpoint().Tick(elapsed);

    // An attempt renews all tokens itself, so no refresh is started beside it.
    if (!_connecting.IsCompleted() || !_refreshing.IsCompleted()) return;
    const DateTime soon = _context->Time->GetCurrentOrDefault() + RefreshAhead;
    if (HasTokenExpiringBy(soon)) Forget(_refreshing = RefreshTokensAsync(soon, _untilDisconnect.Token()));
}

void ChatClient::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    if (change.State == SfcConnectivityState::CommunicationEstablished) _attemptedReconnect = false;
    if (change.State != SfcConnectivityState::Disconnected) return;
    _controller->Trigger(ConnectivityTags::Chat, ConnectivityState::Disconnected);
    ServerError(change.Exception);

    const bool mayReconnect = AutoReconnectOnError && change.Exception && _connecting.IsCompleted() &&
                              _connectivity->GetState(Backend::Tirro1) == ConnectivityState::Connected;
    // The flag is set only when the conditions above hold, and is cleared once communication is
    // established. A second loss before that doesn't start another reconnection.
    if (mayReconnect && !std::exchange(_attemptedReconnect, true)) std::ignore = ConnectAsync();
}

void ChatClient::OnGameServerLost(const std::exception_ptr&) {
    _timeUntilDisconnect = DisconnectTimer;
    // Without a timer there is nothing for `Tick` to count down.
    if (!DisconnectTimer) Disconnect();
}

}  // namespace OvrinNet
