/*
 * Turns each request into an engine web request and an `Exchange` that remembers its progress and
 * outcome. `SendAsync` moves to the context the object was built in, and `Start` adds to the list.
 * `Tick` polls that list, settles exchanges through `Watch` and `Complete`, and then drops the
 * settled ones. Without `Tick` no answer or time-out is noticed. The list has no lock, so `Start`
 * and `Tick` have to run on the same thread.
 */
#include "backend/http/protocols/OstrelHttpProtocol.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/IUserAgentProvider.h"
#include "backend/core/time/BackendClock.h"
#include "core/tasks/SynchronizationContext.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"

namespace OvrinNet {
namespace {

using std::chrono::duration_cast;

/// Without the query, which may hold tokens: this ends up in crash reports.
std::string MakeRequestName(const WebRequest& request) {
    return fmt::format("{} {}", request.Method, request.Url.substr(0, request.Url.find('?')));
}

// Rounds to hundredths for the message: 1.234 becomes 123.4, then 123, then 1.23.
double InSeconds(TimeSpan span) {
    return std::round(std::chrono::duration<double>(span).count() * 100) / 100;
}

}  // namespace

// One request under way, owned by the list. Removing it aborts the operation, so a timed-out
// request doesn't go on in the engine.
struct OstrelHttpProtocol::Exchange {
    ~Exchange() { Operation->Abort(); }

    std::shared_ptr<WebOperation> Operation;
    Guid Identity;
    MonotonicTime Epoch;
    std::optional<TimeSpan> Timeout;
    // Starts as the time of sending, so a server that never says anything times out too.
    MonotonicTime LastProgress;
    std::uint64_t BytesSeen = 0;
    // The first tick that shows downloaded bytes. If none does, `Complete` uses its own time.
    std::optional<MonotonicTime> HeadersTime{};
    TaskCompletionSource<RawHttpResponse> Outcome{};
};

OstrelHttpProtocol::OstrelHttpProtocol(Ref<IUserAgentProvider> userAgent, Ref<Configuration> configuration,
                                       Ref<BackendClock> clock, Ref<DebugEventMediator> debugEvents)
    : _userAgent(userAgent->UserAgent()),
      _trustedCertificate(configuration->GetString("TrustedCertificate")),
      _clock(std::move(clock)),
      _debugEvents(std::move(debugEvents)),
      _mainContext(SynchronizationContext::Current()) {}

OstrelHttpProtocol::~OstrelHttpProtocol() = default;

Task<RawHttpResponse> OstrelHttpProtocol::SendAsync(RawHttpRequest request, CancellationToken token,
                                                    std::optional<TimeSpan> timeout) {
    // What follows changes `_exchanges`, which `Tick` walks through. If the constructor found no
    // context, the call stays on its caller's thread.
    if (_mainContext) co_await *_mainContext;
    // The token may have been cancelled during the hop, and then no web request is started.
    token.ThrowIfCancellationRequested();
    co_return co_await Start(std::move(request), std::move(token), timeout);
}

Task<RawHttpResponse> OstrelHttpProtocol::Start(RawHttpRequest request, CancellationToken token,
                                                std::optional<TimeSpan> timeout) {
    if (request.Method == HttpMethod::Patch) throw NotSupportedException("Unsupported HTTP method.");
    const MonotonicTime now = _clock->Now();
    const MonotonicTime epoch = request.Epoch.value_or(now);
    const Guid identity = request.Identity ? *request.Identity : Guid::New();
    const std::string method(Verb(request.Method));
    request.Headers.TryAdd("User-Agent", _userAgent);
    // Comes before the web request is made, which moves the address and the body away.
    if (_debugEvents->IsListening()) {
        _debugEvents->Post(
            identity, now - epoch,
            HttpRequestEvent{method, request.Url, request.Headers, request.Body,
                             duration_cast<std::chrono::seconds>(timeout.value_or(TimeSpan()))});
    }

    auto operation = WebRequest{.Method = method,
                                .Url = std::move(request.Url),
                                .RequestHeaders = {request.Headers.begin(), request.Headers.end()},
                                .Body = std::move(request.Body),
                                .FollowsRedirects = false,
                                .MostBodyBytes = MostBodyBytes,
                                .TrustedCertificate = _trustedCertificate}
                         .Send();
    _exchanges.push_back(std::make_unique<Exchange>(std::move(operation), identity, epoch, timeout, now));
    return WaitTaskOrCancel::WaitAsync(_exchanges.back()->Outcome, std::move(token));
}

void OstrelHttpProtocol::Tick(TimeSpan) {
    // Who hears of an outcome may send more, or end the backend.
    const Ref self(this);
    // Uses an index and reads the size anew each round, since a new request may make the vector
    // move its storage. The exchanges stay where they are, each in its own allocation.
    for (std::size_t index = 0; self && index < _exchanges.size(); ++index)
        Watch(*_exchanges[index]);
    // Removal waits until the loop is over, so that no index shifts under it. If the object was
    // destroyed meanwhile, `self` is empty and the members must not be touched.
    if (self)
        std::erase_if(_exchanges,
                      [](const auto& exchange) { return exchange->Outcome.Task().IsCompleted(); });
}

// Looks for completion first, so an answer that is there counts even when the time-out has passed
// as well.
void OstrelHttpProtocol::Watch(Exchange& exchange) const {
    const WebOperation& operation = *exchange.Operation;
    if (operation.IsDone()) return Complete(exchange);

    const MonotonicTime now = _clock->Now();
    // New bytes start the time-out afresh. With 10 seconds allowed and the last bytes at second 4,
    // the request fails on the first tick after second 14.
    if (const std::uint64_t bytes = operation.DownloadedBytes(); bytes > exchange.BytesSeen) {
        exchange.BytesSeen = bytes;
        exchange.LastProgress = now;
        if (!exchange.HeadersTime) exchange.HeadersTime = now;
    } else if (exchange.Timeout && now - exchange.LastProgress > *exchange.Timeout) {
        // A copy, because whoever hears of the outcome may destroy this object and the exchange
        // with it.
        const auto outcome = exchange.Outcome;
        outcome.TrySetException(std::make_exception_ptr(TimeoutException(
            fmt::format("Request \"{}\" timed out after {} seconds.", MakeRequestName(operation.Request()),
                        InSeconds(*exchange.Timeout)))));
    }
}

void OstrelHttpProtocol::Complete(const Exchange& exchange) const {
    const auto outcome = exchange.Outcome;
    const WebOperation& operation = *exchange.Operation;
    const WebResult result = operation.Result();
    // An error status alone is no failure: a 404 with neither of these results becomes a response.
    if (operation.ResponseCode() == 0 || result == WebResult::ConnectionError ||
        result == WebResult::DataProcessingError) {
        outcome.TrySetException(std::make_exception_ptr(
            NetworkException(fmt::format("Failed to send request \"{}\": {}",
                                         MakeRequestName(operation.Request()), operation.Error()),
                             std::make_exception_ptr(OstrelHttpException(operation.Error(), result)))));
        return;
    }

    const MonotonicTime now = _clock->Now();
    RawHttpResponse response{.ResponseCode = operation.ResponseCode(),
                             .Response = operation.Data(),
                             .HeadersTime = exchange.HeadersTime.value_or(now),
                             .ResponseTime = now};
    for (const auto& [name, value] : operation.ResponseHeaders())
        response.Headers.TryAdd(name, value);
    // Posted before the outcome is set, which moves the response away and may end the exchange.
    if (_debugEvents->IsListening()) {
        _debugEvents->Post(
            exchange.Identity, now - exchange.Epoch,
            HttpResponseEvent{operation.Error(), response.ResponseCode, response.Headers,
                              duration_cast<std::chrono::milliseconds>(response.HeadersTime - exchange.Epoch),
                              operation.DownloadedBytes(), response.Response});
    }
    outcome.TrySetResult(std::move(response));
}

}  // namespace OvrinNet
