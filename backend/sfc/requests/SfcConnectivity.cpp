/*
 * Stores an endpoint's state and tells listeners of each change in order, whatever a listener
 * throws.
 */
#include "backend/sfc/requests/SfcConnectivity.h"

#include "engine/log/Debug.h"

namespace OvrinNet {

void SfcConnectivity::Set(SfcConnectivityState state, std::exception_ptr exception) {
    if (std::exchange(_state, state) == state) return;
    _untold.push_back({state, std::move(exception)});
    // A call made from within a listener stops here; the loop of the outer call delivers its
    // entry.
    if (_untold.size() > 1) return;

    for (std::size_t next = 0; next < _untold.size(); ++next) {
        try {
            ConnectivityChanged(SfcConnectivityStateArgs(_untold[next]));
        } catch (...) {
            Debug::LogException(std::current_exception());
        }
    }
    _untold.clear();
}

}  // namespace OvrinNet
