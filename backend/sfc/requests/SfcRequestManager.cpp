/*
 * Takes each request through the cache, the connection check and the limiter to the protocol, and
 * completes its task when the response comes. A request that can't go now waits in the limiter's
 * list or the offline list. Tick drains the limiter's list only; the offline list is left to
 * others, who can pass its requests to Enqueue again. Sending, queueing and retrying all go
 * through Prepare, which ties a request to an account and a sequence id.
 */
#include "backend/sfc/requests/SfcRequestManager.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/sfc/messages/SequenceCounter.h"
#include "backend/storage/cache/CacheController.h"

namespace OvrinNet {

SfcRequestManager::SfcRequestManager(const SfcContext& context, const SfcConnectivity& connectivity,
                                     SfcLimiter& limiter, SfcProtocol& protocol)
    : _context(context), _connectivity(connectivity), _limiter(limiter), _protocol(protocol) {
    _protocol.ResponseReceived += Bind<&SfcRequestManager::OnResponse>(this);
    _protocol.Idle += {this, [this] {
                           if (IdleStrategy) IdleStrategy();
                       }};
}

Task<SfcResponsePtr> SfcRequestManager::SendAsync(SfcRequestPtr request,
                                                  const CancellationToken& cancellation) {
    ThrowIfNull(request, "request");
    if (!request->IsValid()) {
        request->Fail(std::make_exception_ptr(RequestInvalidException(request->Id(), "", request->Check())));
        return FromCanceled<SfcResponsePtr>();
    }
    if (auto cached = AnswerFromCache(*request, LoadCondition::OnSend)) return *cached;

    // Without a usable connection the limits don't matter: no limit leads to Send, which parks the
    // request offline or refuses it.
    const SfcLimit limit = IsUnableToSend(*request) ? SfcLimit() : _limiter.GetLimit(request->Id());
    if (limit.State != LimitState::None) {
        if (request->Attribute.CancelInsteadOfQueue) {
            request->SetCancelled();
            return FromCanceled<SfcResponsePtr>();
        }
        if (auto cached = AnswerFromCache(*request, LoadCondition::OnThrottled)) return *cached;
    }

    const PendingRequestPtr pending = MakePending(request, cancellation);
    if (limit.State == LimitState::None) {
        Send(pending);
    } else {
        Enqueue(pending);
        // Enqueue may have ended the request already, for instance when its token was cancelled
        // beforehand, and an ended one must not be marked as waiting.
        if (!pending->HasEnded() && limit.State == LimitState::Queued)
            request->SetQueued(limit.NbOfQueuedRequests);
        if (!pending->HasEnded() && limit.State == LimitState::RateLimited)
            request->SetRateLimited(limit.Remaining);
    }
    return pending->Completion.Task();
}

void SfcRequestManager::Abort(const SfcRequestPtr& request) {
    ThrowIfNull(request, "request");
    request->SetCancelled();
    // A request waits in one list at a time, so the search ends at the first hit. It is taken out
    // before it is cancelled, so no later tick or response finds it there.
    for (RequestList* list : {&_limiter.Held, &OfflineList, &_protocol.PendingList})
        if (const PendingRequestPtr pending = list->Take(*request)) return pending->Cancel();
}

void SfcRequestManager::Enqueue(const PendingRequestPtr& pending) {
    if (!Prepare(*pending)) return;
    SfcRequest<>& request = *pending->Request;
    // Without limits nothing would hold the request back, as TakeReleased would hand it out at the
    // next tick; it is cancelled instead.
    if (!IsUnableToSend(request))
        return _limiter.IsInitialized() ? _limiter.Held.Add(pending) : pending->Cancel();
    if (_context.Behavior->MayQueueOffline(request.IsCritical())) return OfflineList.Add(pending);
    request.SetNotConnected();
    pending->Cancel();
}

void SfcRequestManager::Tick() {
    _protocol.Update();
    // Counted, as a request that can't be sent may come straight back.
    for (int count = 0; count < RequestList::DefaultSize; ++count) {
        // Checked before each take, so that held requests stay in the limiter's list once the
        // connection is gone.
        if (_connectivity.State() == SfcConnectivityState::Disconnected) return;
        const PendingRequestPtr released = _limiter.TakeReleased();
        if (!released) return;
        Send(released);
    }
}

PendingRequestPtr SfcRequestManager::MakePending(SfcRequestPtr request,
                                                 const CancellationToken& cancellation) {
    const auto pending = std::make_shared<PendingRequest>(request);
    // However it ends, its command no longer waits for it.
    WhenEnded(pending->Completion.Task().State(), nullptr, [self = Ref(this), request] {
        if (self) self->_limiter.Cancel(*request);
    });

    // The pending request owns the registration, and the registration owns this callback; a strong
    // pointer here would be a cycle that keeps both alive.
    const auto cancel = [weak = std::weak_ptr(pending)] {
        if (const auto wanted = weak.lock(); wanted && !wanted->HasEnded()) wanted->Cancel();
    };
    pending->Cancellation = cancellation.Register([cancel, main = SynchronizationContext::Current()] {
        // A token may be cancelled on another thread. The cancel is then posted to the context on
        // which the request was made, so the lists and states are touched only there.
        SynchronizationContext::Current() == main ? cancel() : main->Post(cancel);
    });
    return pending;
}

bool SfcRequestManager::IsUnableToSend(const SfcRequest<>& request) const {
    // Relies on the order of the enumeration: Disconnected and Zombie come before Connecting. From
    // Connecting on, requests that need no login pass, while the others wait for full
    // connectivity.
    if (_protocol.State() < SfcProtocolState::Connecting) return true;
    return request.Attribute.RequiresLogin && _connectivity.State() != SfcConnectivityState::Connected;
}

bool SfcRequestManager::Prepare(PendingRequest& pending) {
    if (pending.HasEnded()) return false;
    // A request that was prepared for one account and retried under another is cancelled, not sent
    // in the new player's name.
    if (pending.AccountId && pending.AccountId != _context.Account->AccountId()) {
        pending.Cancel();
        return false;
    }
    pending.AccountId = _context.Account->Identifier();
    SfcRequest<>& request = *pending.Request;
    // The id is kept over further attempts: a request that gets 7 when it is enqueued still has 7
    // when a tick sends it.
    if (request.SequenceId == request.SequenceIdUnset) request.SequenceId = _context.Sequence->GetNextId();
    return true;
}

void SfcRequestManager::Send(const PendingRequestPtr& pending) {
    SfcRequest<>& request = *pending->Request;
    if (IsUnableToSend(request)) {
        // One that is refused uses up no sequence id.
        if (_context.Behavior->MayQueueOffline(request.IsCritical())) return Enqueue(pending);
        request.SetNotConnected();
        return pending->Cancel();
    }
    if (!Prepare(*pending)) return;
    if (request.TimeOut == TimeSpan::zero()) request.TimeOut = _context.Behavior->SfcTimeout();
    request.Initialize();
    request.SendingState = SendingState::ReadyToSend;
    // Needs the sequence id from Prepare, and has to come before the protocol gets the request.
    // Were the request to end at once, an expectation set afterwards would never be cancelled and
    // would block its command.
    _limiter.SetExpectation(request);
    _protocol.EnqueueRequest(pending);
}

// Goes straight to the protocol, past the limiter, the offline list and the account check, so a
// keep-alive is never held back or parked for later.
void SfcRequestManager::SendKeepAlive() {
    const auto request = std::make_shared<KeepAliveRequest>();
    // After a pause of the game, one stands for all that the socket thread has asked for meanwhile.
    if (!_protocol.PendingList.FindAll(request->Id()).empty()) return;
    request->SequenceId = _context.Sequence->GetNextId();
    request->TimeOut = _context.Behavior->SfcKeepAliveTimeout();
    _protocol.EnqueueRequest(MakePending(request, {}));
}

void SfcRequestManager::OnResponse(const PendingRequestPtr& pending, const SfcResponsePtr& response) {
    SfcRequest<>& request = *pending->Request;
    // The response to a request that has ended meanwhile is not handed to it, but its next call
    // time below still counts for the command.
    if (!pending->HasEnded()) {
        request.SendingState = SendingState::Done;
        request.OnResponseReceived(response);
        if (request.Continue()) SaveInCache(request);
    }
    // Set before the task completes, so that a follow-up request which the completion sets off
    // already meets the new limit.
    _limiter.SetNextCallTime(request, response->NextCallTime);
    pending->Completion.TrySetResult(response);
}

// None means that the caller goes on to the next step; a task, even a failed one, is the final
// answer. The parameters are part of the lookup and have to be written just as in SaveInCache, or
// saved responses are no longer found.
std::optional<Task<SfcResponsePtr>> SfcRequestManager::AnswerFromCache(SfcRequest<>& request,
                                                                       LoadCondition condition) {
    const CacheKey* key = request.ResponseCacheKey();
    if (!key) return std::nullopt;
    auto payload = _context.Cache->TryGetPayload(
        *key, condition, WriteFields(request.Parameters(), Dialect::Json, typeid(request)));
    if (!payload || !payload->Is<LooseMap>()) return std::nullopt;

    if (request.IsCritical()) {
        request.Fail(
            std::make_exception_ptr(InvalidOperationException("A critical request should never be cached.")));
        return FromException<SfcResponsePtr>(request.Error());
    }
    const SfcResponsePtr response = request.NewResponse();
    ReadFields(response->Fields(), *payload->If<LooseMap>(), Dialect::Json);
    request.SetResponse(response);
    request.SendingState = SendingState::Cached;
    return FromResult(response);
}

void SfcRequestManager::SaveInCache(SfcRequest<>& request) {
    const CacheKey* key = request.ResponseCacheKey();
    if (!key) return;
    LooseValue response = ToJsonValue(*request.GetResponse());
    _context.Cache->SavePayload(*key, WriteFields(request.Parameters(), Dialect::Json, typeid(request)),
                                response);
}

}  // namespace OvrinNet
