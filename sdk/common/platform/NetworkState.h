#pragma once

#include <deque>
#include <functional>

#include "sdk/common/time/TimeFunctions.h"

namespace Talvera {

class INetworkState {
public:
    virtual ~INetworkState() = default;

    virtual bool Online() = 0;
    virtual void NetworkFailed() = 0;
};

class NullNetworkState final : public INetworkState {
public:
    bool Online() override { return true; }
    void NetworkFailed() override {}
};

/// Counts the network as offline for a while once too many requests have failed in a short time.
class NetworkState final : public INetworkState {
public:
    struct Limits {
        int MaxFailures;
        Milliseconds FailureWindow;
        Milliseconds RecheckDelay;
    };

    /// `isReachable` tells what the device knows of its connection.
    NetworkState(Limits limits, const ITimeFunctions& time, std::function<bool()> isReachable = {})
        : _limits(limits), _time(time), _isReachable(std::move(isReachable)) {}

    bool Online() override;
    void NetworkFailed() override;

private:
    const Limits _limits;
    const ITimeFunctions& _time;
    const std::function<bool()> _isReachable;
    std::deque<std::int64_t> _failures;
    std::optional<std::int64_t> _offlineAt;
    bool _isOnline = false;
};

}  // namespace Talvera
