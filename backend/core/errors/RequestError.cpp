/*
 * Builds request errors from a message, an exception or an HTTP error, and adds the request to the
 * log text.
 */
#include "backend/core/errors/RequestError.h"

namespace OvrinNet {

RequestError::RequestError(Origin origin, RequestErrorReason reason, std::string message)
    : Error(reason, std::move(message)), From(std::move(origin)) {}

// Takes the message from the exception and keeps the exception as well.
RequestError::RequestError(Origin origin, RequestErrorReason reason, const std::exception_ptr& exception)
    : Error(reason, MessageOf(exception), exception), From(std::move(origin)) {}

RequestError::RequestError(Origin origin, OvrinNet::HttpError httpError)
    : Error(RequestErrorReason::Http,
            "Server returned an unsuccessful status code, see the nested error for details."),
      From(std::move(origin)),
      HttpError(std::move(httpError)) {}

// A 408 from the server counts too, but a 504 doesn't, since HttpError sorts it under Overload.
bool RequestError::IsTimeout() const {
    return Reason == RequestErrorReason::Timeout ||
           (HttpError && HttpError->Reason == HttpErrorReason::Timeout);
}

void RequestError::Write(std::string& text, LogLevel verbosity) const {
    Error::Write(text, verbosity);
    // Without a name the printed request is left out as well.
    if (From.Request.empty()) return;
    text += "Request: " + From.Request + '\n';
    if (verbosity >= LogLevel::Debug) text += From.Printed + '\n';
}

}  // namespace OvrinNet
