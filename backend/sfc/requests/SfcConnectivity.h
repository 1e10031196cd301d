#pragma once

#include <exception>
#include <vector>

#include "core/events/Event.h"

namespace OvrinNet {

enum class SfcConnectivityState {
    Disconnected,
    /// Up to the end of the login.
    Connecting,
    /// Logged in, but the limits aren't known yet.
    CommunicationEstablished,
    Connected
};

struct SfcConnectivityStateArgs {
    SfcConnectivityState State;
    /// Why, if it was a failure.
    std::exception_ptr Exception;
};

/// How far an endpoint is. Every listener hears of the changes in their order, also of those that a listener
/// brings about.
class SfcConnectivity {
public:
    Event<SfcConnectivityStateArgs> ConnectivityChanged;

    SfcConnectivityState State() const noexcept { return _state; }
    void Set(SfcConnectivityState state, std::exception_ptr exception = nullptr);

private:
    SfcConnectivityState _state = SfcConnectivityState::Disconnected;
    std::vector<SfcConnectivityStateArgs> _untold;
};

}  // namespace OvrinNet
