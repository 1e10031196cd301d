#pragma once

#include <condition_variable>
#include <memory>
#include <thread>

#include "stand-in/web/WebExchange.h"

namespace httplib {
class Server;
struct Response;
}  // namespace httplib

namespace StandIn {

/// Serves `Commands::Web` over HTTP, on loopback and threads of its own.
///
/// Faults strike here by the name of a command or a route. To `Refuse` is to answer with an empty body, and
/// the status that is given as the error type; to `Alter` is to change the JSON, envelope and all.
class WebServer {
public:
    explicit WebServer(World& world);
    ~WebServer();

    /// It ends with a slash.
    std::string RootUrl() const;

private:
    /// What answers wait for, which may outlast the server among the faults.
    struct Signals {
        std::mutex Lock;
        std::condition_variable Changed;
        bool IsClosing = false;
    };

    void Deliver(WebOutcome outcome, httplib::Response& response);
    /// Until it is released, or else until the server closes.
    void Withhold(const WebOutcome& outcome);

    World& _world;
    const std::shared_ptr<Signals> _signals = std::make_shared<Signals>();
    const std::unique_ptr<httplib::Server> _server;
    int _port = 0;
    std::thread _thread;
};

}  // namespace StandIn
