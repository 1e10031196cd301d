#pragma once

#include "core/errors/Errors.h"

namespace Talvera {

/// No status was obtained. A status, whichever it is, never fails a request.
class HttpServiceException : public Exception {
public:
    using Exception::Exception;
};

class HttpServiceTimeoutException : public HttpServiceException {
public:
    explicit HttpServiceTimeoutException(const std::string& message = "The operation timed out")
        : HttpServiceException(message) {}
};

class HttpServiceOfflineException : public HttpServiceTimeoutException {
public:
    explicit HttpServiceOfflineException(const std::string& message = "Offline")
        : HttpServiceTimeoutException(message) {}
};

// For callers that want to turn a status into a failure.

class HttpServiceUnauthorizedException : public HttpServiceException {
public:
    explicit HttpServiceUnauthorizedException(const std::string& message = "Unauthorized")
        : HttpServiceException(message) {}
};

class HttpServiceNotFoundException : public HttpServiceException {
public:
    explicit HttpServiceNotFoundException(const std::string& message = "Not found")
        : HttpServiceException(message) {}
};

class HttpServiceBadRequestException : public HttpServiceException {
public:
    explicit HttpServiceBadRequestException(const std::string& message = "Bad request")
        : HttpServiceException(message) {}
};

}  // namespace Talvera
