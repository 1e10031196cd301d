/*
 * Sends a web command once and turns what becomes of it into state that can be read afterwards.
 * SendAsync prepares the request, hands it to the dispatcher, waits, and lets Record set the
 * payload, errors and sending state. A failed or cancelled sending therefore doesn't fault the
 * task, but an exception from Prepare, from reading the payload or from a hook does.
 */
#include "backend/services/request/BaseRequest.h"

#include <fmt/format.h>

#include "backend/core/connectivity/Connectivity.h"
#include "backend/services/chain/CheckConnectivityTirro1.h"
#include "backend/services/request/WebServicesRequestException.h"
#include "runtime-kit/tasks/TaskEnumerator.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet::WebServices {

// The request keeps a reference to the route, which must outlive it. A route that ServiceTypeOf
// doesn't list makes construction throw.
BaseRequest::BaseRequest(const Route& route, HttpMethod method, std::string command)
    : _route(route), _key(std::move(command), method, ServiceTypeOf(route)) {}

// Waits for the task over the routine's steps, then rethrows what faulted it. A refusal by the
// server isn't such a fault and is found in Error().
Routine BaseRequest::Send() {
    const Task<> sending = SendAsync();
    co_yield Enumerator(sending);
    if (sending.IsFaulted()) std::rethrow_exception(sending.Failure());
}

Task<> BaseRequest::SendAsync() {
    HttpRequest request = Prepare();
    // Read here because the request is moved into the sender below, while Record still needs these
    // for its errors.
    const OvrinNet::RequestError::Origin origin{{}, request.Command, request.PrintedBody};
    const Handler<RequestInformation> onRateLimited = Bind<&BaseRequest::OnRateLimited>(this);
    const auto sender = GetService<RequestDispatcher>(Services);
    // Without a dispatcher the task starts out cancelled, so the request ends as cancelled through
    // the same path as any other.
    const Task<HttpResult> sending =
        sender ? sender->SendAsync(std::move(request),
                                   {onRateLimited, _cancellation.Token(), TimeOut, TimeToLive})
               : FromCanceled<HttpResult>();
    try {
        co_await Task<>(sending);
    } catch (const std::exception&) {
        // The task itself tells.
    }
    // Cleared before Record, so that IsRunning is false even if reading the payload throws, and
    // already in OnResponseReceived.
    _isRunning = false;
    Record(sending, origin);
    if (Continue()) OnResponseReceived();
}

HttpRequest BaseRequest::Prepare() {
    // Checked before anything is reset, so a refused sending leaves the earlier outcome as it was.
    if (HasFlag(Flags, RequestFlags::DisconnectedSend) ||
        HasFlag(Flags, RequestFlags::DisconnectedRefreshableSend))
        throw InvalidOperationException(
            "The send connection specifying attributes can only be used with Tirro 2.");
    // Has to come before ToHttpRequest, so that an override can still change what is sent.
    OnSending();
    HttpRequest request = ToHttpRequest(_route);
    request.Headers = Header;
    request.Flags = Flags;

    // Clears the outcome of an earlier sending, which would otherwise make Continue fail after a
    // success.
    SetPayload(std::nullopt);
    _error = nullptr;
    _requestError = nullptr;
    _isCancelled = false;
    _isRunning = true;
    _sendingState = SendingState::ReadyToSend;
    return request;
}

void BaseRequest::OnRateLimited(const RequestInformation& information) {
    if (information.LimitState == LimitState::Queued) {
        _sendingState = SendingState::Queued;
        OnQueuedEvent(information.PreviousQueuedRequestCount);
    } else {
        _sendingState = SendingState::RateLimited;
        OnRateLimitedEvent(information.TimeRemaining);
    }
}

void BaseRequest::Record(const Task<HttpResult>& sending, const OvrinNet::RequestError::Origin& origin) {
    // Sets no _error, so a cancelled request answers false to both IsError and Continue.
    if (sending.IsCanceled()) {
        _sendingState = SendingState::Cancelled;
        _isCancelled = true;
        _requestError = std::make_shared<OvrinNet::RequestError>(origin, RequestErrorReason::Canceled,
                                                                 "The send task was unexpectedly cancelled.");
    } else if (sending.IsFaulted()) {
        _sendingState = SendingState::Cancelled;
        _error = std::make_exception_ptr(InvalidOperationException(
            fmt::format("Failed to send \"{}\".", _key.Uri), Unwrap(sending.Failure())));
        _requestError = std::make_shared<OvrinNet::RequestError>(origin, RequestErrorReason::Unknown, _error);
    } else {
        const auto& [response, error] = sending.Result();
        // Must be read before the body is moved away in the next step.
        const bool isCached = response && response->Body && response->Body->IsCached();
        // Comes before the error is looked at, so that a refused request still has the payload
        // with its reason.
        if (response) SetPayload(std::move(response->Body));
        if (error) return RecordError(error);
        _sendingState = isCached ? SendingState::Cached : SendingState::Done;
    }
}

void BaseRequest::RecordError(std::shared_ptr<const OvrinNet::RequestError> error) {
    _requestError = std::move(error);
    if (_requestError->Reason == RequestErrorReason::Canceled) {
        _sendingState = SendingState::Cancelled;
        _isCancelled = true;
        const auto connectivity = GetService<Connectivity>(Services);
        // A cancellation while Tirro 1 is disconnected is reported as a connection error: it gets
        // an _error as well and stays marked as cancelled. With any other state, or without a
        // Connectivity service, it remains a plain cancellation.
        if (!connectivity || connectivity->GetState(Backend::Tirro1) != ConnectivityState::Disconnected)
            return;
        _requestError = std::make_shared<OvrinNet::RequestError>(
            _requestError->From, RequestErrorReason::BadSendState, CheckConnectivityTirro1::NotConnected);
    }
    _error = ExceptionOf(*_requestError, typeid(*this));
    if (_requestError->Reason == RequestErrorReason::BadSendState ||
        _requestError->Reason == RequestErrorReason::RequestValidation)
        _sendingState = SendingState::Cancelled;
}

}  // namespace OvrinNet::WebServices
