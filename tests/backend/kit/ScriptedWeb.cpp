/*
 * Plays the web servers for a backend under test. Each request the backend sends is parked in a
 * queue, and the test looks at the oldest and then answers or fails it, which completes the task
 * that the sender waits on. Restart must have built a backend before anything else is used, which
 * the constructor sees to; Connect then puts the session into the state after a login without
 * performing one.
 */
#include "tests/backend/kit/ScriptedWeb.h"

#include <fmt/format.h>

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"
#include "tests/kit/ProjectFolder.h"

namespace OvrinNet {
namespace {

Platform PlatformIn(const std::filesystem::path& folder, std::vector<std::string>& openedLinks) {
    Platform platform;
    platform.DataFolder = ProjectFolder() / "content/client";
    platform.PersistentDataFolder = folder / "kept";
    platform.TemporaryCacheFolder = folder / "temporary";
    platform.OpenLink = [&openedLinks](const std::string& url) { openedLinks.push_back(url); };
    platform.ResolveHost = [](const std::string& host) { return host == "known.example"; };
    std::filesystem::create_directories(platform.PersistentDataFolder);
    std::filesystem::create_directories(platform.TemporaryCacheFolder);
    return platform;
}

}  // namespace

Task<RawHttpResponse> ScriptedProtocol::SendAsync(RawHttpRequest request, CancellationToken token,
                                                  std::optional<TimeSpan>) {
    // Cancelling ends the sender's wait, but nothing here takes the exchange out of the queue, so
    // the test still finds it there.
    return WaitTaskOrCancel::WaitAsync(Waiting.emplace_back(Exchange{std::move(request)}).Answer,
                                       std::move(token));
}

// Frames is built from Folder and OpenedLinks, so both must stay declared before it.
ScriptedWeb::ScriptedWeb(LooseMap settings) : Frames(PlatformIn(Folder.Path(), OpenedLinks)) {
    Restart(std::move(settings));
}

void ScriptedWeb::Restart(LooseMap settings) {
    // The old backend goes first, so that two never work on the same folders at once.
    _backend.reset();
    HostInformation host;
    host.ConfigurationOverrides = std::move(settings);
    const ServiceDefinition network[] = {
        Service<ScriptedProtocol>().As<IHttpProtocol, ScriptedProtocol>().WithPriority(2)};
    _backend = std::make_unique<Framework>(std::move(host), network);
    _protocol = Get<ScriptedProtocol>();
}

void ScriptedWeb::Connect(std::int64_t accountId, std::string_view limits) {
    _protocol->Waiting.clear();
    Get<TirroTime>()->Update(WallClock::Now());
    Get<AccountInformation>()->Update(accountId);
    Get<SfcToken>()->Set("tok");
    Get<Connectivity>()->Set(Backend::Tirro1, ConnectivityState::Connected);
    const Task<> ready = Get<RequestDispatcher>()->InitializeSubscriberAsync();
    // Next throws when nothing waits, so this loop relies on a request being queued for as long as
    // the task is unfinished.
    while (!ready.IsCompleted())
        AnswerWith(fmt::format(R"({{"collectionData":{}}})", limits));
    ready.Wait();
}

void ScriptedWeb::Disconnect() {
    Get<Connectivity>()->Set(Backend::Tirro1, ConnectivityState::Disconnected);
    _protocol->Waiting.clear();
}

void ScriptedWeb::Pass(TimeSpan time) {
    // The date moves first, so that the frame already sees the new time.
    SimulatedDate::Advance(time);
    Frames.Step(0);
}

const RawHttpRequest& ScriptedWeb::Next() const {
    if (_protocol->Waiting.empty()) throw InvalidOperationException("Nothing has been sent.");
    return _protocol->Waiting.front().Request;
}

void ScriptedWeb::Answer(RawHttpResponse response) { Take().Answer.TrySetResult(std::move(response)); }

void ScriptedWeb::Fail(std::exception_ptr failure) { Take().Answer.TrySetException(std::move(failure)); }

void ScriptedWeb::AnswerWith(std::string_view data, std::string_view more) {
    Answer({.ResponseCode = 200,
            .Response = fmt::format(R"({{"uri":"u","data":{}{}{}}})", data, more.empty() ? "" : ",", more)});
}

ScriptedProtocol::Exchange ScriptedWeb::Take() {
    // Called for its check alone: it throws on an empty queue, where front would be undefined.
    Next();
    ScriptedProtocol::Exchange oldest = _protocol->Waiting.front();
    // Taken off before the answer is set, as that may make the backend send more.
    _protocol->Waiting.pop_front();
    return oldest;
}

}  // namespace OvrinNet
