/*
 * Decides per command whether a request may go now, from the server's next call times, the one
 * answer that is awaited and a lockdown shared by all commands. Sending sets an expectation; the
 * end of that request or its response clears it, and the response also brings a new deadline. Held
 * requests are only taken out when asked for, so the owner has to keep calling TakeReleased.
 */
#include "backend/sfc/requests/SfcLimiter.h"

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/time/TirroTime.h"

namespace OvrinNet {

bool SfcLimiter::IsDisabled() const { return _context.Disabled->IsDisabled(ServiceName); }

void SfcLimiter::Initialize(std::span<const CommandInfo> limits) {
    _lockdown = {};
    _limits.reset();
    if (IsDisabled()) return;
    _limits.emplace();
    for (const CommandInfo& limit : limits)
        SetDeadline(limit.Key, limit.NextCallTime);
}

SfcLimit SfcLimiter::GetLimit(std::string_view command) const {
    if (!_limits) return {};
    const auto queued = static_cast<int>(Held.FindAll(command).size());
    return queued > 0 ? SfcLimit{LimitState::Queued, TimeSpan::max(), queued} : LimitOf(command);
}

PendingRequestPtr SfcLimiter::TakeReleased() {
    return Held.TakeFirst([this](const PendingRequest& pending) {
        return !_limits || pending.HasEnded() || LimitOf(pending.Request->Id()).State == LimitState::None;
    });
}

// Reads the limits without a check, so callers must first make sure that they exist.
SfcLimit SfcLimiter::LimitOf(std::string_view command) const {
    const MonotonicTime now = _context.Clock->Now();
    if (_lockdown > now) return {LimitState::RateLimited, _lockdown - now};
    const SfcLimitInfo* info = _limits->Find(command);
    if (info && info->AwaitedSequenceId) return {LimitState::Queued};
    if (info && info->NextCallTime > now) return {LimitState::RateLimited, info->NextCallTime - now};
    return {};
}

void SfcLimiter::SetExpectation(const SfcRequest<>& request) {
    if (_limits) _limits->GetOrAdd(request.Id()).AwaitedSequenceId = request.SequenceId;
}

void SfcLimiter::Cancel(const SfcRequest<>& request) {
    SfcLimitInfo* info = _limits ? _limits->Find(request.Id()) : nullptr;
    // The sequence id is compared so that a request that ends late can't free a command that
    // already waits for a newer one.
    if (info && info->AwaitedSequenceId == request.SequenceId) info->AwaitedSequenceId.reset();
}

void SfcLimiter::SetNextCallTime(const SfcRequest<>& request, std::int64_t unixTimestamp) {
    Cancel(request);
    if (!_limits || !request.Attribute.CanBeRateLimited) return;
    const TimeSpan delay = SetDeadline(request.Id(), unixTimestamp);
    if (delay <= TimeSpan::zero()) return;
    for (const SfcRequestPtr& held : Held.FindAll(request.Id()))
        if (held->SendingState == SendingState::Queued) held->SetRateLimited(delay);
}

// A timestamp of zero or less gives a deadline of now, which holds nothing back. One 130 seconds
// ahead with an offset of 2 gives 132, which is over the threshold and so locks every command; one
// 30 seconds ahead delays only its own.
TimeSpan SfcLimiter::SetDeadline(std::string_view command, std::int64_t unixTimestamp) {
    const TimeSpan delay = unixTimestamp <= 0
                               ? TimeSpan::zero()
                               : FromUnixTimestamp(unixTimestamp) - _context.Time->GetCurrentOrDefault() +
                                     _context.Behavior->SfcRateLimitOffset().value_or(TimeSpan::zero());
    const MonotonicTime deadline = _context.Clock->Now() + delay;
    _limits->GetOrAdd(command).NextCallTime = deadline;
    if (delay > LockdownThreshold) _lockdown = deadline;
    return delay;
}

void SfcLimiter::ClearQueue() {
    if (_limits) {
        for (auto& [command, info] : *_limits)
            info.AwaitedSequenceId.reset();
    }
    Held.Purge();
}

}  // namespace OvrinNet
