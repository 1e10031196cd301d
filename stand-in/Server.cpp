/*
 * Sets up a `World` to answer clients: the constructor registers the data types and the handlers,
 * and the other methods give the settings that lead a client here and look after its connections.
 */
#include "stand-in/Server.h"

#include <algorithm>

#include "data/DataTypes.h"
#include "engine/files/ReadFile.h"
#include "stand-in/Features.h"
#include "stand-in/game/ContentServer.h"
#include "stand-in/platform/Storage.h"
#include "stand-in/web/PlatformServices.h"

namespace StandIn {

LooseMap ReadClientSettings(const std::filesystem::path& dataFolder) {
    const auto path = dataFolder / "Resources" / "Configuration_Linux.json";
    const auto text = ReadFile(path);
    if (!text) throw IOException("There is no " + path.string());
    return FromJsonValue<LooseMap>(ParseJson(*text));
}

Server::Server(WorldOptions options) : World(std::move(options)) {
    RegisterDataTypes();
    // Held until the constructor ends, so whoever takes the lock finds the handlers complete.
    const std::lock_guard lock(Lock);
    AddFeatures(Commands);
    // The addresses are looked up when the handler runs, not now. It keeps `this`, so it must not
    // be called after the server is gone.
    AddStatusService(Commands, [this](WebServices::StatusStruct& status) {
        const auto name = [this](ServerKind server, std::string& host, int& port) {
            host = AddressOf(server).Hostname;
            port = AddressOf(server).Port;
        };
        name(ServerKind::Game, status.Fqdn, status.Port);
        name(ServerKind::Chat, status.ChatFqdn, status.ChatPort);
        name(ServerKind::Matchmaking, status.MatchmakingFqdn, status.MatchmakingPort);
    });
    // Without content there is nothing to lead clients to, and the option stays unset.
    if (Content)
        Run(0, [this](Call& call) {
            SetOnlineOption(call, "HV_CDNTARGET", RootUrl().append(ContentServerPath));
        });
}

// Runs while the members and the `World` underneath still exist, as they are destroyed after this
// body.
Server::~Server() { Faults.ReleaseAll(); }

LooseMap Server::ClientOverrides() const {
    // The paths are appended without a separator, so `RootUrl()` has to end in a slash.
    return {{"RootUrl", RootUrl()},
            {"DataPrivacyUrl", RootUrl() + "privacy"},
            {"PushServiceUrl", RootUrl() + "push/messages"}};
}

void Server::HangUp(ServerKind server) {
    const std::lock_guard lock(Lock);
    // The lock keeps other threads from changing `Peers` during the walk.
    for (const auto& peer : Peers)
        if (peer->Server == server) peer->HangUp();
}

std::size_t Server::ConnectionCount(ServerKind server) {
    const std::lock_guard lock(Lock);
    return static_cast<std::size_t>(std::ranges::count(Peers, server, &Peer::Server));
}

}  // namespace StandIn
