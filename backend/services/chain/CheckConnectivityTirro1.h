#pragma once

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/session/SfcToken.h"
#include "backend/http/connections/HttpConnectionDecorator.h"

namespace OvrinNet::WebServices {

/// Lets requests pass only while there is a session with a valid token, and cancels those that have passed
/// when the session ends.
class CheckConnectivityTirro1 final : public HttpConnectionDecorator {
public:
    static constexpr const char* NotConnected = "Cannot send the request without being connected.";

    CheckConnectivityTirro1(Ref<Connectivity> connectivity, Ref<SfcToken> token);

    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    void OnConnectivityChanged(Backend backend, ConnectivityState state);

    const Ref<Connectivity> _connectivity;
    const Ref<SfcToken> _token;
    CancellationTokenSource _session;
};

}  // namespace OvrinNet::WebServices
