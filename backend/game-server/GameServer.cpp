/*
 * Ties the game server's endpoint to the rest of the backend: it opens the connection, follows the
 * endpoint's state and tells others of a loss. A lost connection may first get one quiet attempt
 * at reconnecting. The loss is reported when that isn't allowed, or when the attempt ends without
 * any change of the endpoint's state.
 */
#include "backend/game-server/GameServer.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/session/ISfcConnectionService.h"
#include "backend/game-server/session/SessionOpener.h"
#include "backend/sfc/SfcEndpoint.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

GameServer::GameServer(Ref<ConnectivityController> connectivity, Ref<NetworkBehaviorInformation> behavior,
                       Ref<ISfcConnectionService> reconnection, Ref<SessionOpener> opener,
                       Ref<SfcCriticalRetry> criticalRetry, Ref<SfcEndpoint> endpoint)
    : _connectivity(std::move(connectivity)),
      _behavior(std::move(behavior)),
      _reconnection(std::move(reconnection)),
      _opener(std::move(opener)),
      _criticalRetry(std::move(criticalRetry)),
      _endpoint(std::move(endpoint)) {
    _endpoint->ConnectivityChanged() += Bind<&GameServer::OnConnectivityChanged>(this);
}

bool GameServer::IsConnected() const { return _endpoint->State() == SfcConnectivityState::Connected; }
void GameServer::Disconnect(std::exception_ptr exception) { _endpoint->Disconnect(std::move(exception)); }
ServerEvents& GameServer::Events() { return _endpoint->Events(); }

Task<> GameServer::ConnectAsync(SfcRequestPtr login, AddressInformation address) {
    try {
        co_await _opener->ConnectAsync(login, address);
    } catch (...) {
        const std::exception_ptr cause = std::current_exception();
        const bool isCancelled = FailureAs<OperationCanceledException>(cause);
        // The login fails with a wrapped message, while the caller gets the original exception
        // from the rethrow.
        login->Fail(std::make_exception_ptr(
            Exception(isCancelled ? "Connection process was cancelled." : "Connection task failed.", cause)));
        throw;
    }
}

void GameServer::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    // Counts every change, even those that need nothing further, because Reconnect compares the
    // number.
    ++_changesHeard;
    const SfcConnectivityState before = std::exchange(_heardState, change.State);
    if (change.State == SfcConnectivityState::CommunicationEstablished)
        _connectivity->Trigger(ConnectivityTags::GameServer, ConnectivityState::Connected);
    if (change.State != SfcConnectivityState::Disconnected) return;

    // Only a drop from Connected is mended. An attempt that breaks off before that state is
    // reported at once, so failed attempts don't start further ones.
    if (before == SfcConnectivityState::Connected && MayReconnectAfter(change.Exception)) {
        Forget(Reconnect(change.Exception));
    } else {
        ReportDisconnection(change.Exception);
    }
}

bool GameServer::MayReconnectAfter(const std::exception_ptr& exception) const {
    // A drop without an exception isn't mended, nor is one by hand, by shutdown or by a bump.
    return exception && _reconnection &&
           _behavior->SfcErrorHandling() == SfcErrorHandlingBehavior::RecoverAndReconnect &&
           !FailureAs<DisconnectionManualException>(exception) &&
           !FailureAs<DisconnectionShutdownException>(exception) &&
           !FailureAs<DisconnectionBumpException>(exception);
}

Task<> GameServer::Reconnect(std::exception_ptr cause) {
    // Taken before the attempt: if it is 7 here and still 7 afterwards, the endpoint has said
    // nothing and the loss is reported below; at 8 the handler has already heard of the change.
    const int changes = _changesHeard;
    try {
        co_await _reconnection->ConnectAsync();
    } catch (const OperationCanceledException&) {
        // Says nothing that the first cause doesn't.
    } catch (...) {
        // The attempt's own failure replaces the first cause in the report.
        cause = std::current_exception();
    }
    // An attempt that has got as far as connecting tells of its end by the endpoint's state.
    if (_changesHeard == changes) ReportDisconnection(cause);
}

void GameServer::ReportDisconnection(std::exception_ptr exception) {
    _connectivity->Trigger(ConnectivityTags::GameServer, ConnectivityState::Disconnected);
    // Listeners get either no exception or one that counts as a DisconnectionException; others are
    // wrapped with their cause inside.
    if (exception && !FailureAs<DisconnectionException>(exception))
        exception = std::make_exception_ptr(DisconnectionException(exception));
    Disconnected(exception);
}

}  // namespace OvrinNet
