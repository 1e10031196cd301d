#include "backend/http/limits/Limiter.h"

namespace OvrinNet {

Limit Limiter::GetLimit(const LimiterKey& key, DateTime now) const {
    if (!Enabled) return {};
    if (_globalLockdown > now) return {LimitState::RateLimited, _globalLockdown - now};
    const auto found = _callLimits.find(key);
    if (found == _callLimits.end()) return {};
    const LimitInfo& limit = found->second;
    if (limit.WaitForResponse) return {LimitState::Queued};
    if (limit.NextCallTime > now) return {LimitState::RateLimited, limit.NextCallTime - now};
    return {};
}

void Limiter::SetWaitForResponse(const LimiterKey& key) {
    if (Enabled) _callLimits[key].WaitForResponse = true;
}

void Limiter::UpdateRequestLimit(const LimiterKey& key, std::optional<DateTime> nextCallTime, DateTime now) {
    if (!Enabled) return;
    LimitInfo& limit = _callLimits[key];
    limit.WaitForResponse = false;
    if (!nextCallTime) return;
    limit.NextCallTime = *nextCallTime;
    if (*nextCallTime > now + LongestOwnWait) _globalLockdown = *nextCallTime;
}

bool Limiter::IsWaitingForResponse(const LimiterKey& key) const {
    const auto found = _callLimits.find(key);
    return found != _callLimits.end() && found->second.WaitForResponse;
}

}  // namespace OvrinNet
