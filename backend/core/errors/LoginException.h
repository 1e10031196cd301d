/*
 * Sorts failed logins into exception classes that share one base. Five of them inherit its
 * constructors, so the thrower words the message; the request and ban classes fix theirs. They are
 * siblings, so a handler for one doesn't catch another.
 */
#pragma once

#include <optional>
#include <string>

#include "core/errors/Errors.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

/// Why the backend didn't let the player in.
class LoginException : public Exception {
public:
    using Exception::Exception;
};

class LoginInvalidException : public LoginException {
public:
    using LoginException::LoginException;
};

class LoginOutOfDateException : public LoginException {
public:
    using LoginException::LoginException;
};

class LoginUnavailableException : public LoginException {
public:
    using LoginException::LoginException;
};

class LoginResponseMissingDataException : public LoginException {
public:
    using LoginException::LoginException;
};

class LoginInternalException : public LoginException {
public:
    using LoginException::LoginException;
};

class LoginRequestException : public LoginException {
public:
    // The cause has no default here: the message is the same for each failure, so only `inner`
    // tells what happened.
    explicit LoginRequestException(std::exception_ptr inner)
        : LoginException("An error occurred with the login request.", std::move(inner)) {}
};

class LoginBannedException : public LoginException {
public:
    // The message doesn't vary with the ban, so a handler reads the period and the reason from the
    // fields.
    LoginBannedException(DateTime banStart, std::optional<DateTime> banEnd, std::string banReason,
                         std::string customerId)
        : LoginException("The user is banned."),
          BanStart(banStart),
          BanEnd(banEnd),
          BanReason(std::move(banReason)),
          CustomerId(std::move(customerId)) {}

    DateTime BanStart;
    std::optional<DateTime> BanEnd;  // none: for ever
    std::string BanReason;
    std::string CustomerId;
};

}  // namespace OvrinNet
