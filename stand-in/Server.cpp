#include "stand-in/Server.h"

#include <algorithm>

#include "data/DataTypes.h"
#include "engine/files/ReadFile.h"
#include "stand-in/Features.h"

namespace StandIn {

LooseMap ReadClientSettings(const std::filesystem::path& dataFolder) {
    const auto path = dataFolder / "Resources" / "Configuration_Linux.json";
    const auto text = ReadFile(path);
    if (!text) throw IOException("There is no " + path.string());
    return FromJsonValue<LooseMap>(ParseJson(*text));
}

Server::Server(WorldOptions options) : World(std::move(options)) {
    RegisterDataTypes();
    const std::lock_guard lock(Lock);
    AddFeatures(Commands);
}

Server::~Server() { Faults.ReleaseAll(); }

LooseMap Server::ClientOverrides() const { return {}; }

void Server::HangUp(ServerKind server) {
    const std::lock_guard lock(Lock);
    for (const auto& peer : Peers)
        if (peer->Server == server) peer->HangUp();
}

std::size_t Server::ConnectionCount(ServerKind server) {
    const std::lock_guard lock(Lock);
    return static_cast<std::size_t>(std::ranges::count(Peers, server, &Peer::Server));
}

}  // namespace StandIn
