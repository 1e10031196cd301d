#pragma once

#include "backend/core/information/AddressInformation.h"
#include "backend/sfc/requests/SfcRequestManager.h"

namespace OvrinNet {

/// Takes an endpoint through handshake, login and limits, and ends its connection when the server says so.
class SfcConnectionController final : public Trackable {
public:
    SfcConnectionController(const SfcContext& context, SfcConnectivity& connectivity, SfcLimiter& limiter,
                            SfcProtocol& protocol, SfcRequestManager& requests);

    /// A call during an attempt joins that, whatever its arguments.
    Task<> ConnectAsync(const AddressInformation& address, std::function<Task<>()> authenticate);

private:
    Task<> Attempt(AddressInformation address, std::function<Task<>()> authenticate);
    Task<> FetchLimits();
    void OnProtocolState(SfcProtocolState state, const std::exception_ptr& exception);

    const SfcContext& _context;
    SfcConnectivity& _connectivity;
    SfcLimiter& _limiter;
    SfcProtocol& _protocol;
    SfcRequestManager& _requests;

    Task<> _attempt;
    std::optional<std::int64_t> _lastAccountId;
};

}  // namespace OvrinNet
