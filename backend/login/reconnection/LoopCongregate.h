#pragma once

#include "backend/login/reconnection/CongregateError.h"
#include "backend/login/reconnection/CurrentLogin.h"

namespace OvrinNet {

class IGameServer;
class NetworkInformation;
class SfcEndpoint;
class SfcToken;

/// Moves the session to the game server on which a guild's loop runs.
class LoopCongregate final : public Trackable {
public:
    /// None for a success.
    using Outcome = std::optional<CongregateError>;

    LoopCongregate(Ref<CurrentLogin> login, Ref<IGameServer> gameServer, Ref<SfcEndpoint> endpoint,
                   Ref<NetworkInformation> network, Ref<SfcToken> token)
        : _login(std::move(login)),
          _gameServer(std::move(gameServer)),
          _endpoint(std::move(endpoint)),
          _network(std::move(network)),
          _token(std::move(token)) {}

    /// Never fails. With a local game server there is nowhere else to go.
    Task<Outcome> GoToServerAsync(std::string loopToken);
    /// The move itself, with a login of the caller's. It fails when the new server can't be logged in to.
    Task<Outcome> ConnectAsync(SfcRequestPtr login, std::string loopToken);

private:
    const Ref<CurrentLogin> _login;
    const Ref<IGameServer> _gameServer;
    const Ref<SfcEndpoint> _endpoint;
    const Ref<NetworkInformation> _network;
    const Ref<SfcToken> _token;
};

}  // namespace OvrinNet
