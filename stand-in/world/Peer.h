#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "backend/sfc/protocol/Packet.h"
#include "backend/transport/IConnection.h"
#include "stand-in/Namespace.h"

namespace StandIn {

/// The servers that speak the game server's protocol, each on a port of its own.
enum class ServerKind { Game, Chat, Matchmaking };

/// A client's connection to one of them.
struct Peer {
    void Send(OvrinNet::Command packet) const;
    /// After what has been sent so far. It counts as logged out at once.
    void HangUp();

    ServerKind Server;
    std::shared_ptr<IConnection> Connection;

    /// 0 before the login.
    std::int64_t AccountId = 0;
    std::string Salt;
    std::int64_t TokenSentAt = 0;
    /// Those of the chat that it listens to.
    std::vector<std::string> Channels;
};

}  // namespace StandIn
