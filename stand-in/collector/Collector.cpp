/*
 * Runs an HTTP server on a loopback port and lets other threads steer and question it. Each
 * request is handled under the server's lock, and the public calls that touch its state take the
 * same lock. Those calls queue mishaps and set answers beforehand; the handlers use them up or
 * repeat them, and record what came in.
 */
#include "stand-in/collector/Collector.h"

#include <condition_variable>
#include <deque>
#include <fmt/format.h>
#include <httplib.h>
#include <thread>

#include "core/errors/Errors.h"
#include "serialization/loose/LooseJson.h"

namespace StandIn {

using namespace Ovrin;

class Collector::Server {
public:
    // How one upload is answered. A silence or a hang-up leaves the status at 200, so its box
    // still counts as kept.
    struct Mishap {
        enum { None, Silence, HangUp } Kind = None;
        int Status = 200;
    };

    explicit Server(bool remembersAll) : _remembersAll(remembersAll) {
        Route("/v1/messages", &Server::Collect);
        Route("/v1/users/[^/]+/roots/([^/]+)/token", &Server::GiveSettings);
        Route("/event/validate", &Server::Validate);
        // An idle connection would hold one of the threads, and the end with it.
        _http.set_keep_alive_max_count(1);
        _http.set_tcp_nodelay(true);
        // By default the port could be shared, with the collector of another test for one.
        _http.set_socket_options([](socket_t) {});
        // Bound before the thread starts, so that the port is known when the constructor returns:
        // the collector's URL is built from it.
        Port = _http.bind_to_any_port("127.0.0.1");
        if (Port < 0) throw IOException("The collector can't listen.");
        _thread = std::jthread([this] { _http.listen_after_bind(); });
        // Before that it would miss being stopped.
        while (!_http.is_running())
            std::this_thread::yield();
    }

    ~Server() {
        {
            // Set under the lock, or a silent handler could check the flag, miss the notification
            // and then sleep on.
            const std::lock_guard lock(Lock);
            _isClosing = true;
        }
        // A silent handler has to wake up before the thread can end, and the destructor waits for
        // that thread.
        _closing.notify_all();
        _http.stop();
    }

    int Port;
    std::mutex Lock;
    std::vector<CollectedBox> Boxes;
    std::deque<Mishap> Mishaps;
    LooseMap Settings;
    OrderedDictionary<std::string, LooseList> SettingsRequests;
    LooseList ValidationResults;
    int ValidationStatus = 200;
    int ValidationRequests = 0;

private:
    using Request = httplib::Request;
    using Response = httplib::Response;

    void Route(const std::string& pattern, void (Server::*handle)(const Request&, Response&)) {
        _http.Post(pattern, [this, handle](const Request& request, Response& response) {
            const std::lock_guard lock(Lock);
            // Cleared before the handler runs, so the present request is the one that remains.
            // Requests for settings or validation clear the boxes too.
            if (!_remembersAll) {
                Boxes.clear();
                SettingsRequests.clear();
            }
            (this->*handle)(request, response);
        });
    }

    void Collect(const Request& request, Response& response) {
        Mishap mishap;
        // One mishap is used up by each upload, even by one that turns out not to decode.
        if (!Mishaps.empty()) {
            mishap = Mishaps.front();
            Mishaps.pop_front();
        }
        CollectedBox& box = Boxes.emplace_back(request.body);
        for (const auto& [name, value] : request.headers)
            box.Headers.Set(name, value);
        try {
            box.Decode();
        } catch (const InvalidDataException&) {
            // This replaces the whole mishap: an upload that doesn't decode gets its 400 at once,
            // even when a silence was due.
            mishap = {.Status = 400};
        }
        // Integer division: 204 gives 2 and is kept, 404 gives 4 and is not.
        box.IsKept = mishap.Status / 100 == 2;
        response.status = mishap.Status;
        // The wait releases the lock, so other requests and queries go on. They may add boxes and
        // move this one, so `box` must not be used from here on.
        if (mishap.Kind == Mishap::Silence) _closing.wait(Lock, [&] { return _isClosing; });
        // One byte is promised and the provider fails instead of giving it, which breaks off the
        // answer.
        if (mishap.Kind != Mishap::None)
            response.set_content_provider(1, "text/plain", [](auto&&...) { return false; });
    }

    void GiveSettings(const Request& request, Response& response) {
        const std::string service = request.matches[1];
        // Recorded before the lookup, so that requests answered with 404 are recorded as well.
        SettingsRequests.GetOrAdd(service).push_back(ParseJson(request.body));
        const LooseValue* contents = Settings.Find(service);
        response.status = contents ? 200 : 404;
        if (contents) response.set_content(ToJson(LooseMap{{"contents", *contents}}), "application/json");
    }

    void Validate(const Request&, Response& response) {
        ++ValidationRequests;
        LooseMap answer{{"total", std::ssize(ValidationResults)}};
        if (!ValidationResults.empty()) answer.Add("results", ValidationResults);
        response.status = ValidationStatus;
        response.set_content(ToJson(answer), "application/json");
    }

    const bool _remembersAll;
    std::condition_variable_any _closing;
    bool _isClosing = false;
    httplib::Server _http;
    // Declared last, so it is destroyed and joined first, while the members that its handlers use
    // still exist.
    std::jthread _thread;
};

Collector::Collector(bool remembersAll)
    : _server(std::make_unique<Server>(remembersAll)),
      _url(fmt::format("http://127.0.0.1:{}", _server->Port)) {}

// Defined here because the unique pointer needs the complete `Server` to delete it.
Collector::~Collector() = default;

std::vector<CollectedBox> Collector::Boxes() const {
    const std::lock_guard lock(_server->Lock);
    return _server->Boxes;
}

std::vector<CollectedEvent> Collector::Events(std::string_view name) const {
    const std::lock_guard lock(_server->Lock);
    std::vector<CollectedEvent> events;
    for (const CollectedBox& box : _server->Boxes) {
        std::ranges::copy_if(box.Events, std::back_inserter(events), [&](const CollectedEvent& event) {
            return box.IsKept && (name.empty() || event.Name == name);
        });
    }
    return events;
}

int Collector::TimesReceived(std::string_view eventUuid) const {
    // `Events` takes the lock itself; holding it here as well would lock a mutex twice that isn't
    // recursive.
    return static_cast<int>(std::ranges::count(Events(), eventUuid, &CollectedEvent::EventUuid));
}

void Collector::AnswerNextWith(int status) {
    const std::lock_guard lock(_server->Lock);
    _server->Mishaps.push_back({.Status = status});
}

void Collector::StaySilentOnNext() {
    const std::lock_guard lock(_server->Lock);
    _server->Mishaps.push_back({Server::Mishap::Silence});
}

void Collector::HangUpOnNext() {
    const std::lock_guard lock(_server->Lock);
    _server->Mishaps.push_back({Server::Mishap::HangUp});
}

void Collector::SetSettings(std::string_view service, LooseValue contents) {
    const std::lock_guard lock(_server->Lock);
    _server->Settings.Set(service, std::move(contents));
}

std::vector<LooseValue> Collector::SettingsRequests(std::string_view service) const {
    const std::lock_guard lock(_server->Lock);
    return _server->SettingsRequests.TryGet(service).value_or(LooseList());
}

void Collector::SetValidation(LooseList results, int status) {
    const std::lock_guard lock(_server->Lock);
    _server->ValidationResults = std::move(results);
    _server->ValidationStatus = status;
}

int Collector::ValidationRequests() const {
    const std::lock_guard lock(_server->Lock);
    return _server->ValidationRequests;
}

}  // namespace StandIn
