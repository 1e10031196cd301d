#pragma once

#include <array>

#include "backend/core/connectivity/Backend.h"
#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet {

enum class ConnectivityState { Disconnected, DisconnectedRefreshable, Connected, EarlyRampDown, RampDown };

/// Whether each backend can be reached. The `ConnectivityController` works it out.
class Connectivity final : public NotifyPropertyChanged {
public:
    Event<Backend, ConnectivityState> ConnectivityChanged;

    ConnectivityState GetState(Backend group) const { return _states.at(static_cast<std::size_t>(group)); }
    bool IsConnected(Backend group) const { return GetState(group) >= ConnectivityState::Connected; }

    void Set(Backend group, ConnectivityState state);

private:
    std::array<ConnectivityState, BackendCount> _states{};
};

}  // namespace OvrinNet
