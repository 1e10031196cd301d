#pragma once

#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

class NetworkInformation;
class SfcToken;

/// A connection to the matchmaking server, as each kind of matchmaking has one.
class MatchmakingConnection : public Trackable, public ITickable {
public:
    /// By the status service, or because that has named no server.
    bool IsDisabled() const;
    bool IsBusy() const noexcept { return Endpoint.IsBusy(); }

    void Tick(TimeSpan elapsed) override { Endpoint.Tick(elapsed); }

protected:
    MatchmakingConnection(std::string_view serviceName, Ref<SfcContext> context,
                          Ref<NetworkInformation> network, Ref<SfcToken> token)
        : Context(context),
          Endpoint(context),
          _serviceName(serviceName),
          _network(std::move(network)),
          _token(std::move(token)) {}

    bool IsInUse() const noexcept { return Endpoint.State() != SfcConnectivityState::Disconnected; }
    /// Fails with a `DisconnectionException`.
    Task<> Open();

    const Ref<SfcContext> Context;
    SfcEndpoint Endpoint;

private:
    const std::string_view _serviceName;
    const Ref<NetworkInformation> _network;
    const Ref<SfcToken> _token;
};

}  // namespace OvrinNet
