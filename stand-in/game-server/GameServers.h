#pragma once

#include <array>

#include "backend/core/information/AddressInformation.h"
#include "stand-in/world/World.h"

namespace OvrinNet {
class ConnectionManager;
}

namespace StandIn {

/// Game server, chat and matchmaking: they listen on the loopback, on ports that the world keeps, and share
/// one thread.
class GameServers {
public:
    explicit GameServers(World& world);
    ~GameServers();

    AddressInformation AddressOf(ServerKind server) const {
        return {"127.0.0.1", _ports[static_cast<std::size_t>(server)]};
    }

private:
    class Listeners;

    const std::unique_ptr<ConnectionManager> _connections;
    std::array<std::uint16_t, 3> _ports{};
};

}  // namespace StandIn
