#pragma once

#include "core/errors/Errors.h"

namespace OvrinNet {

/// Why the player isn't signed in to an outside service.
class AuthenticationException : public Exception {
public:
    using Exception::Exception;
};

class AuthenticationLoginException : public AuthenticationException {
public:
    AuthenticationLoginException(const std::string& message, std::string loginIdentifier)
        : AuthenticationException(message), LoginIdentifier(std::move(loginIdentifier)) {}

    std::string LoginIdentifier;
};

class AuthenticationInitializationException : public AuthenticationException {
public:
    using AuthenticationException::AuthenticationException;
};

}  // namespace OvrinNet
