#pragma once

#include "backend/sfc/requests/SfcRequestManager.h"

namespace OvrinNet {

/// Decides, by the `NetworkBehaviorInformation`, what becomes of waiting requests when the connection comes
/// or goes, and whether a failure costs a retry, the request or the connection.
class SfcBehaviorMediator final : public Trackable {
public:
    SfcBehaviorMediator(const SfcContext& context, SfcConnectivity& connectivity, SfcLimiter& limiter,
                        SfcProtocol& protocol, SfcRequestManager& requests);

private:
    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
    void OnFailure(const SfcProtocolExceptionArgs& failure);
    bool HasRetriesLeft(const PendingRequest& pending) const;
    void Retry(const PendingRequestPtr& pending);

    const SfcContext& _context;
    SfcLimiter& _limiter;
    SfcProtocol& _protocol;
    SfcRequestManager& _requests;
};

}  // namespace OvrinNet
