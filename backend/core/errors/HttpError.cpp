/*
 * Builds the error for an unsuccessful HTTP answer: ParseStatusCode sorts the status into a
 * reason, and the constructor words the message.
 */
#include "backend/core/errors/HttpError.h"

#include <fmt/format.h>

namespace OvrinNet {

namespace {

// With 403, code "E7" and details "no" the quoted part is "E7: no". With only one of the two it
// holds that one, and with neither the sentence ends after the status.
std::string MessageFor(std::int64_t statusCode, const std::string& details, const std::string& errorCode) {
    const std::string status = fmt::format("Server returned HTTP status code {}", statusCode);
    if (details.empty() && errorCode.empty()) return status + ".";
    const std::string more = errorCode.empty() ? details
                             : details.empty() ? "Error code: " + errorCode
                                               : errorCode + ": " + details;
    return fmt::format("{} with the following details: \"{}\".", status, more);
}

}  // namespace

// The base is built first, so MessageFor reads both strings before the members take them.
HttpError::HttpError(std::int64_t statusCode, HttpErrorReason reason, std::string details,
                     std::string errorCode)
    : Error(reason, MessageFor(statusCode, details, errorCode)),
      HttpStatusCode(statusCode),
      Details(std::move(details)),
      ErrorCode(std::move(errorCode)) {}

std::optional<HttpErrorReason> HttpError::ParseStatusCode(std::int64_t statusCode) {
    using enum HttpErrorReason;
    // Single codes go before the hundreds, which would swallow them: 404 is NotFound, but 410
    // falls through to 410 / 100 = 4, ClientError. A 302 ends as UnexpectedServerState.
    switch (statusCode) {
        case 400:
            return BadRequest;
        case 403:
            return Forbidden;
        case 404:
            return NotFound;
        case 408:
            return Timeout;
        case 503:
        case 504:
            return Overload;
    }
    switch (statusCode / 100) {
        case 2:
            return std::nullopt;
        case 4:
            return ClientError;
        case 5:
            return ServerError;
        default:
            return UnexpectedServerState;
    }
}

void HttpError::Write(std::string& text, LogLevel verbosity) const {
    Error::Write(text, verbosity);
    text += fmt::format("HTTP status code: {}\n", HttpStatusCode);
}

}  // namespace OvrinNet
