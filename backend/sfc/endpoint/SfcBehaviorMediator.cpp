/*
 * Listens to the connectivity and the protocol, and acts on the lists of waiting requests. When
 * the connectivity changes, requests move between the limiter's `Held` and the `OfflineList`, or
 * are cancelled. When the protocol reports a failure, the configured handling and the kind of
 * exception choose between another attempt, failing the one request, and disconnecting; the last
 * may in turn lead to the handler for connectivity.
 */
#include "backend/sfc/endpoint/SfcBehaviorMediator.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/errors/DisconnectionException.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

namespace {

/// Retrying and terminating do nothing for a failure that has befallen no request.
enum class Action { Retry, Terminate, Disconnect };

template <class... Kinds>
bool IsAnyOf(const std::exception_ptr& failure) {
    return (FailureAs<Kinds>(failure) || ...);
}

Action ActionToRecover(const SfcProtocolExceptionArgs& failure) {
    // Comes first, since a timeout on a lost connection would otherwise be retried.
    if (failure.IsConnectionLost) return Action::Disconnect;
    if (IsAnyOf<TimeoutException>(failure.Exception)) return Action::Retry;

    // All else the protocol reports as a disconnection, with the cause inside.
    const std::exception_ptr& cause = FailureAs<Exception>(failure.Exception)->Inner();
    if (IsAnyOf<MissingNonOptionalParameterException, OverflowException, TypeMismatchException>(cause))
        return Action::Retry;
    if (IsAnyOf<ArgumentException, InvalidCastException, KeyNotFoundException, NullReferenceException,
                UnsupportedDataTypeException>(cause))
        return Action::Terminate;
    return Action::Disconnect;
}

}  // namespace

SfcBehaviorMediator::SfcBehaviorMediator(const SfcContext& context, SfcConnectivity& connectivity,
                                         SfcLimiter& limiter, SfcProtocol& protocol,
                                         SfcRequestManager& requests)
    : _context(context), _limiter(limiter), _protocol(protocol), _requests(requests) {
    connectivity.ConnectivityChanged += Bind<&SfcBehaviorMediator::OnConnectivityChanged>(this);
    _protocol.UnrecoverableException += Bind<&SfcBehaviorMediator::OnFailure>(this);
}

void SfcBehaviorMediator::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    // Login and limits are done by now, as the state before that is CommunicationEstablished. What
    // waited offline lines up behind the requests already in `Held`.
    if (change.State == SfcConnectivityState::Connected) _requests.OfflineList.Transfer(_limiter.Held);
    if (change.State != SfcConnectivityState::Disconnected) return;

    if (_context.Behavior->SfcDisconnection() == SfcDisconnectionBehavior::AbortRequests) {
        _limiter.ClearQueue();
        return _protocol.PendingList.Purge();
    }
    if (_context.Behavior->MayQueueOffline(true)) _limiter.Held.Transfer(_requests.OfflineList);
    // The login and its like are of no use on another connection, and the attempt to connect waits for them.
    const auto isOfThisConnection = [](const PendingRequest& pending) {
        return !pending.Request->Attribute.RequiresLogin;
    };
    // Each is taken out before it is cancelled, because whoever waits for it goes on at once and
    // may change the list. Requests that require a login stay pending.
    while (const PendingRequestPtr pending = _protocol.PendingList.TakeFirst(isOfThisConnection))
        pending->Cancel();
}

void SfcBehaviorMediator::OnFailure(const SfcProtocolExceptionArgs& failure) {
    const auto handling = _context.Behavior->SfcErrorHandling();
    const bool recovers = handling == SfcErrorHandlingBehavior::AttemptToRecover ||
                          handling == SfcErrorHandlingBehavior::RecoverAndReconnect;
    Action action = recovers ? ActionToRecover(failure) : Action::Disconnect;

    const PendingRequestPtr& pending = failure.Pending;
    if (action == Action::Retry) {
        if (!pending || pending->HasEnded()) return;
        if (HasRetriesLeft(*pending)) return Retry(pending);
        // Once the retries are used up, the failure costs the connection and not just the request.
        action = Action::Disconnect;
    }

    // The request knows its error before anybody hears of the disconnection, and whoever waits for it finds
    // the connection gone.
    if (pending && !pending->Request->IsCancelled()) pending->Request->Fail(failure.Exception);
    if (action == Action::Disconnect) _protocol.Disconnect(failure.Exception);
    // The disconnection may have cancelled it already; then its state and its completion are left
    // as they are.
    if (pending) pending->Fail(failure.Exception);
}

bool SfcBehaviorMediator::HasRetriesLeft(const PendingRequest& pending) const {
    // With 2 retries, an NbAttempts of 2 still allows another attempt and 3 doesn't. The request's
    // own number, if it has one, goes before the configured one.
    return pending.NbAttempts <=
           pending.Request->Attribute.NbRetries.value_or(_context.Behavior->SfcNbRetries());
}

void SfcBehaviorMediator::Retry(const PendingRequestPtr& pending) {
    _limiter.Cancel(*pending->Request);
    pending->Request->SequenceId = SfcRequest<>::SequenceIdUnset;
    // The same object is queued again, so NbAttempts isn't reset and whoever waits on its
    // Completion keeps waiting.
    _requests.Enqueue(pending);
}

}  // namespace OvrinNet
