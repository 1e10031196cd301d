/*
 * Recent failures collect in a sliding window, and enough of them switch the state to offline
 * until a later query finds the delay over.
 */
#include "sdk/common/platform/NetworkState.h"

#include "support/time/WallClock.h"

namespace Talvera {
namespace {

Milliseconds Since(MonotonicTime time) {
    return std::chrono::floor<Milliseconds>(WallClock::Steady() - time);
}

}  // namespace

bool NetworkState::Online() {
    if (_isReachable && !_isReachable()) return false;
    // An empty `_offlineAt` means no offline spell has begun, so the first query turns the state
    // online.
    if (!_isOnline) _isOnline = !_offlineAt || Since(*_offlineAt) > _limits.RecheckDelay;
    return _isOnline;
}

void NetworkState::NetworkFailed() {
    std::erase_if(_failures, [&](MonotonicTime at) { return Since(at) > _limits.FailureWindow; });
    _failures.push_back(WallClock::Steady());
    if (!_isOnline || std::ssize(_failures) < _limits.MaxFailures) return;
    _isOnline = false;
    _offlineAt = _failures.back();
}

}  // namespace Talvera
