#include "sdk/common/platform/NetworkState.h"

namespace Talvera {

bool NetworkState::Online() {
    if (_isReachable && !_isReachable()) return false;
    if (!_isOnline)
        _isOnline =
            !_offlineAt || AddMillis(*_offlineAt, _limits.RecheckDelay.count()) < _time.CurrentTimeMillis();
    return _isOnline;
}

void NetworkState::NetworkFailed() {
    const std::int64_t now = _time.CurrentTimeMillis();
    std::erase_if(_failures,
                  [&](std::int64_t at) { return AddMillis(at, _limits.FailureWindow.count()) < now; });
    _failures.push_back(now);
    if (!_isOnline || std::ssize(_failures) < _limits.MaxFailures) return;
    _isOnline = false;
    _offlineAt = now;
}

}  // namespace Talvera
