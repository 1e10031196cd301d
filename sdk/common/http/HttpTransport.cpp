/*
 * Sends requests as web operations and completes their futures from the outcome. Request prepares
 * an exchange, Send of the derived class starts it through Begin, and the completed operation
 * leads to End and then to Finish. The exchanges under way share one list, and End is the one way
 * out of it, whether after an answer, a time-out or in the destructor. When an operation finishes
 * without a usable answer or runs out of time, the network state is told before the future fails.
 */
#include "sdk/common/http/HttpTransport.h"

#include "core/errors/EnumName.h"
#include "sdk/common/logging/Logger.h"

namespace Talvera {
namespace {

constexpr Logger TransportLog("Talvera.CommonSdk.Http.Ostrel.OstrelWebRequestHttpService");

WebRequest ToWebRequest(const HttpRequest& request) {
    const std::string method = EnumName(request.Method);
    if (request.Body) {
        TransportLog.Debug("Sending {0} of {1} bytes to {2}", method, request.Body->size(), request.Uri);
    } else {
        TransportLog.Debug("Sending {0} {1}", method, request.Uri);
    }
    // The check spares building the text, which includes the body, when it wouldn't be logged.
    if (TransportLog.IsLevelEnabled(LogLevel::Trace)) TransportLog.Trace("Request: {0}", request.ToString());
    return {method, request.Uri, {request.Headers.begin(), request.Headers.end()}, request.Body.value_or("")};
}

}  // namespace

HttpTransport::~HttpTransport() {
    // End erases the exchange that it is given, so the loop comes to an end. It also clears the
    // handler, so the abort can't lead to Finish, whose override is gone with the derived class by
    // now.
    while (!_running.empty())
        End(_running.begin());
}

ResponseFuture HttpTransport::Request(HttpRequest request) {
    if (!_networkState.Online() && !request.IgnoreNetworkState)
        return _executor.FailedFuture<HttpResponse>(std::make_exception_ptr(HttpServiceOfflineException()));
    // WithGlobals gives the time-out a value, which both Send methods read without a check.
    const auto sent = std::make_shared<const HttpRequest>(WithGlobals(std::move(request), _globals));
    const ResponseFuture response(&_executor);
    Send({sent, response}, ToWebRequest(*sent));
    return response;
}

HttpTransport::Place HttpTransport::Begin(Exchange exchange, WebRequest request) {
    exchange.Operation = std::move(request).Send();
    // Iterators of a list stay valid while other exchanges come and go, so the handler and the
    // timer can hold on to this one.
    const Place place = _running.insert(_running.end(), std::move(exchange));
    // End comes first, so the exchange is off the list and its timer cancelled before the future
    // completes.
    place->Operation->Completed += {this, [this, place](AsyncOperation&) { Finish(End(place)); }};
    return place;
}

// The exchange is handed back by value, so its response and operation can still be used once the
// list has let go of it.
HttpTransport::Exchange HttpTransport::End(Place place) {
    Exchange exchange = std::move(*place);
    _running.erase(place);
    // Cleared before the abort, so that aborting can't report a completion through a place that is
    // already erased.
    exchange.Operation->Completed.Clear();
    exchange.Operation->Abort();
    if (exchange.Timer) exchange.Timer->Cancel();
    return exchange;
}

std::optional<HttpResponse> HttpTransport::ResponseOf(const Exchange& exchange) {
    const WebOperation& operation = *exchange.Operation;
    if (operation.ResponseCode() == 0 || operation.Result() == WebResult::ConnectionError)
        return std::nullopt;
    TransportLog.Debug("Got response {0} from request", operation.ResponseCode());
    HttpResponse response{
        .StatusCode = operation.ResponseCode(), .Body = operation.Data(), .Request = exchange.Request};
    for (const auto& [name, value] : operation.ResponseHeaders())
        response.Headers.Set(name, value);
    if (TransportLog.IsLevelEnabled(LogLevel::Trace))
        TransportLog.Trace("Response: {0}", response.ToString());
    return response;
}

void OstrelWebRequestHttpService::Send(Exchange exchange, WebRequest request) {
    const Place place = Begin(std::move(exchange), std::move(request));
    // Whatever ends the exchange cancels the timer, and so does the destructor.
    place->Timer = _executor.Execute(*place->Request->Timeout, [this, place] {
        TransportLog.Debug("Request timed-out");
        _networkState.NetworkFailed();
        // Ending first removes the handler, so a late answer can't complete the same future again.
        End(place).Response.SetException(std::make_exception_ptr(HttpServiceTimeoutException()));
    });
}

void OstrelWebRequestHttpService::Finish(const Exchange& exchange) {
    exchange.Response.CompleteWith([&] {
        if (std::optional<HttpResponse> response = ResponseOf(exchange)) return std::move(*response);
        TransportLog.Debug("Request failed");
        _networkState.NetworkFailed();
        throw HttpServiceException(exchange.Operation->Error());
    });
}

void WebClientHttpService::Send(Exchange exchange, WebRequest request) {
    request.Timeout = Milliseconds(*exchange.Request->Timeout);
    try {
        // The exchange is copied and not moved, since its response is needed below if the start
        // fails. Such a failure reaches the caller through the future and isn't reported to the
        // network state.
        Begin(exchange, std::move(request));
    } catch (const std::exception& failure) {
        exchange.Response.SetException(
            std::make_exception_ptr(HttpServiceException(failure.what(), std::current_exception())));
    }
}

void WebClientHttpService::Finish(const Exchange& exchange) {
    exchange.Response.CompleteWith([&] {
        std::optional<HttpResponse> response = ResponseOf(exchange);
        if (!response) {
            _networkState.NetworkFailed();
            throw HttpServiceTimeoutException();
        }
        if (!response->IsSuccess()) response->Body.reset();
        return std::move(*response);
    });
}

}  // namespace Talvera
