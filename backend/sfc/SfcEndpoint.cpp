#include "backend/sfc/SfcEndpoint.h"

#include "backend/core/errors/DisconnectionException.h"

namespace OvrinNet {

SfcEndpoint::~SfcEndpoint() {
    EndLife();
    // Its owner may be half gone, and must not hear of this.
    _connectivity.ConnectivityChanged.Clear();
    _protocol.StateChanged.Clear();
    _protocol.Disconnect(std::make_exception_ptr(DisconnectionShutdownException()));
    _protocol.PendingList.Purge();
    _limiter.Held.Purge();
    _requests.OfflineList.Purge();
}

bool SfcEndpoint::IsBusy() const noexcept {
    if (State() == SfcConnectivityState::Disconnected) return false;
    return State() != SfcConnectivityState::Connected || !_protocol.PendingList.IsEmpty();
}

}  // namespace OvrinNet
