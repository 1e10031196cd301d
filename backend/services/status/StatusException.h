#pragma once

#include "core/errors/Errors.h"

namespace OvrinNet::WebServices {

/// Why the backend can't be used. Who shows it to the player tells the reasons apart by their classes.
class StatusException : public Exception {
public:
    using Exception::Exception;
};

class StatusConfigurationException : public StatusException {
public:
    explicit StatusConfigurationException(std::exception_ptr inner = nullptr)
        : StatusException("Invalid configuration.", std::move(inner)) {}
};

class StatusOfflineException : public StatusException {
public:
    explicit StatusOfflineException(const std::string& offlineMessage)
        : StatusException("Server is offline with reason: " + offlineMessage),
          OfflineMessage(offlineMessage) {}

    std::string OfflineMessage;
};

class StatusRetiredException : public StatusException {
public:
    explicit StatusRetiredException(const std::string& buildKey)
        : StatusException("Build key \"" + buildKey + "\" has been retired.") {}
};

class StatusUnknownBuildKeyException : public StatusException {
public:
    StatusUnknownBuildKeyException(const std::string& buildKey, std::exception_ptr inner)
        : StatusException("Build key \"" + buildKey + "\" doesn't exist.", std::move(inner)) {}
};

class StatusConnectivityException : public StatusException {
public:
    explicit StatusConnectivityException(std::exception_ptr inner = nullptr)
        : StatusException("No Internet", std::move(inner)) {}
};

class StatusSslCertificateException : public StatusException {
public:
    using StatusException::StatusException;
};

class StatusFailedException : public StatusException {
public:
    explicit StatusFailedException(std::int64_t responseCode)
        : StatusException("HTTP/1.1 " + std::to_string(responseCode)), ResponseCode(responseCode) {}

    std::int64_t ResponseCode;
};

}  // namespace OvrinNet::WebServices
