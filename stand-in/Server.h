#pragma once

#include <filesystem>

#include "stand-in/game-server/GameServers.h"
#include "stand-in/web/WebServer.h"

namespace StandIn {

/// The client's configuration, from the folder that it comes with.
LooseMap ReadClientSettings(const std::filesystem::path& dataFolder);

/// All servers that the client talks to, running on threads of their own for as long as this exists.
class Server : public World {
public:
    explicit Server(WorldOptions options);
    ~Server();

    AddressInformation AddressOf(ServerKind server) const { return _gameServers.AddressOf(server); }

    /// Of the web services and all plain routes. It ends with a slash.
    std::string RootUrl() const { return _webServer.RootUrl(); }

    /// What a client has to lay over its configuration to find these servers.
    LooseMap ClientOverrides() const;

    /// For a test that answers a command in its own way.
    template <class Function>
    void Answer(Function handler, std::vector<ServerKind> servers = {ServerKind::Game}) {
        const std::lock_guard lock(Lock);
        Commands.Add(std::move(handler), std::move(servers));
    }

    template <class TCommand, class Function>
    void AnswerWeb(Function handler) {
        const std::lock_guard lock(Lock);
        Commands.Web.Add<TCommand>(std::move(handler));
    }

    /// As `Call::Push`.
    template <class Event>
    void Push(std::int64_t accountId, const Event& event, ServerKind server = ServerKind::Game) {
        Run(accountId, [&](Call& call) { call.Push(accountId, event, server); });
    }

    /// Ends every connection to that server.
    void HangUp(ServerKind server = ServerKind::Game);
    std::size_t ConnectionCount(ServerKind server = ServerKind::Game);

private:
    GameServers _gameServers{*this};
    WebServer _webServer{*this};
};

}  // namespace StandIn
