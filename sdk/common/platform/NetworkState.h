#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "sdk/common/time/Milliseconds.h"
#include "support/time/MonotonicTime.h"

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
    explicit NetworkState(Limits limits, std::function<bool()> isReachable = {})
        : _limits(limits), _isReachable(std::move(isReachable)) {}

    bool Online() override;
    void NetworkFailed() override;

private:
    const Limits _limits;
    const std::function<bool()> _isReachable;
    std::deque<MonotonicTime> _failures;
    std::optional<MonotonicTime> _offlineAt;
    bool _isOnline = false;
};

}  // namespace Talvera
