/*
 * Puts AnswerWebRequest behind an HTTP server on loopback. Each request is turned into a WebAsk,
 * answered, and then delivered with the planned fault, if there is one. Answers that are withheld
 * block their thread on the shared signals until a release or the end of the server. The
 * destructor therefore has to wake them before it can join the listening thread.
 */
#include "stand-in/web/WebServer.h"

#include <fmt/format.h>
#include <httplib.h>

#include "stand-in/world/KeepPort.h"

namespace StandIn {
namespace {

constexpr const char* Loopback = "127.0.0.1";
/// Each answer that a test withholds keeps one busy.
constexpr std::size_t Threads = 16;

WebAsk AskOf(const httplib::Request& request) {
    WebAsk ask{
        request.method, request.path, {request.params.begin(), request.params.end()}, {}, request.body};
    for (const auto& [name, value] : request.headers)
        ask.Headers.TryAdd(name, value);
    return ask;
}

void HangUp(httplib::Response& response) {
    // Promises one byte and then fails to provide it, which makes the library drop the connection
    // in the middle of the answer.
    response.set_content_provider(1, "application/json",
                                  [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
}

}  // namespace

WebServer::WebServer(World& world) : _world(world), _server(std::make_unique<httplib::Server>()) {
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        Deliver(AnswerWebRequest(_world, AskOf(request)), response);
    };
    _server->Get(".*", answer).Post(".*", answer).Put(".*", answer).Delete(".*", answer);
    _server->new_task_queue = [] { return new httplib::ThreadPool(Threads); };
    // An idle connection would hold up the end for seconds.
    _server->set_keep_alive_max_count(1).set_tcp_nodelay(true);

    // By default the port could be shared, with the server of another world for one.
    _server->set_socket_options([](socket_t socket) {
        constexpr int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    _port = KeepPort(world, "Web", [this](int wanted) {
        // A wanted port of 0 means no preference. If the wanted port is taken, any free one will
        // do, and a negative result means that none could be bound.
        return wanted != 0 && _server->bind_to_port(Loopback, wanted) ? wanted
                                                                      : _server->bind_to_any_port(Loopback);
    });
    if (_port < 0) throw IOException("The web services find no port to listen on.");
    _thread = std::thread([this] { _server->listen_after_bind(); });
    // Before that it can't be stopped.
    while (!_server->is_running())
        std::this_thread::yield();
}

WebServer::~WebServer() {
    {
        // The flag changes under the lock so that an answer which has just checked it, but doesn't
        // sleep yet, can't miss the wake-up. This comes before the stop, as the listening thread
        // ends only after its workers have.
        const std::lock_guard lock(_signals->Lock);
        _signals->IsClosing = true;
    }
    _signals->Changed.notify_all();
    _server->stop();
    _thread.join();
}

std::string WebServer::RootUrl() const { return fmt::format("http://{}:{}/", Loopback, _port); }

void WebServer::Deliver(WebOutcome outcome, httplib::Response& response) {
    using enum Fault::Kind;
    WebAnswer& answer = outcome.Answer;
    if (const std::optional<Fault>& fault = outcome.Planned) {
        // Hold goes on to deliver the answer after its release. Drop asks for no release, so it
        // waits until the server closes and then hangs up.
        if (fault->Does == Hold || fault->Does == Drop) Withhold(outcome);
        // The enumerator HangUp, brought in by `using enum`, hides the function of that name,
        // hence the qualified call.
        if (fault->Does == Drop || fault->Does == Fault::Kind::HangUp) return StandIn::HangUp(response);
        if (fault->Does == Garble) answer.Body = "{\xEE";
        if (fault->Does == Alter) {
            auto json = FromJsonValue<LooseMap>(ParseJson(answer.Body));
            fault->Change(json);
            answer.Body = ToJson(json);
        }
    }
    response.status = answer.Status;
    response.body = std::move(answer.Body);
    for (const auto& [name, value] : answer.Headers)
        response.set_header(name, value);
}

void WebServer::Withhold(const WebOutcome& outcome) {
    // Shared with the callback, which may run after this function has returned because the server
    // was closing.
    const auto isReleased = std::make_shared<bool>(false);
    if (outcome.Planned->Does == Fault::Kind::Hold) {
        // Registered before the lock is taken: the callback locks the same mutex, and would block
        // for good if it ran at once on this thread.
        _world.Faults.WhenReleased(outcome.Name, [signals = _signals, isReleased] {
            const std::lock_guard lock(signals->Lock);
            *isReleased = true;
            signals->Changed.notify_all();
        });
    }
    std::unique_lock lock(_signals->Lock);
    // The signal is common to all withheld answers, so each one that wakes checks its own flag and
    // goes back to sleep if another was meant.
    _signals->Changed.wait(lock, [&] { return *isReleased || _signals->IsClosing; });
}

}  // namespace StandIn
