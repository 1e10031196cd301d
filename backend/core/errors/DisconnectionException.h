/*
 * Gives each cause for which a connection ends a class of its own under one base. Most of them
 * differ only in type and a fixed message, so a handler should go by the type and not by the text.
 * `inner` carries the exception that led to the end, or null if there was none. C++ takes the
 * first handler that fits, so one for the base has to come after those for the subclasses.
 */
#pragma once

#include <string>

#include "core/errors/Errors.h"

namespace OvrinNet {

/// Why a connection to the backend ended. Who shows it to the player tells the reasons apart by their
/// classes.
class DisconnectionException : public Exception {
public:
    explicit DisconnectionException(const std::string& message = {}, std::exception_ptr inner = nullptr)
        : Exception(message, std::move(inner)) {}
    // For a cause that is only known as an exception: the message stays empty and `inner` tells
    // the rest.
    explicit DisconnectionException(std::exception_ptr inner) : Exception({}, std::move(inner)) {}
};

class DisconnectionManualException : public DisconnectionException {
public:
    explicit DisconnectionManualException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Player explicitly logged out.", std::move(inner)) {}
};

// A sibling of DisconnectionReachabilityException, not its base: whoever treats all network losses
// alike has to handle both.
class DisconnectionSocketException : public DisconnectionException {
public:
    explicit DisconnectionSocketException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Network connectivity has been cut off externally.", std::move(inner)) {}
};

class DisconnectionShutdownException : public DisconnectionException {
public:
    explicit DisconnectionShutdownException(std::exception_ptr inner = nullptr)
        : DisconnectionException(
              "Connection was cut off by a Dispose() call or any other application shutdown method.",
              std::move(inner)) {}
};

// Shares only the general base with the manual switch below, so a handler for one doesn't catch
// the other.
class DisconnectionInternalAccountSwitchException : public DisconnectionException {
public:
    explicit DisconnectionInternalAccountSwitchException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Internal account switch made by the add credential flow.",
                                 std::move(inner)) {}
};

class DisconnectionManualAccountSwitchException : public DisconnectionException {
public:
    explicit DisconnectionManualAccountSwitchException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Manual account switch made by the add credential flow.", std::move(inner)) {
    }
};

class DisconnectionBumpException : public DisconnectionException {
public:
    explicit DisconnectionBumpException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Another device has logged onto the same account.", std::move(inner)) {}
};

class DisconnectionKickException : public DisconnectionException {
public:
    explicit DisconnectionKickException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Server kicked the user out.", std::move(inner)) {}
};

// Thrown as a type of its own, apart from RequestErrorReason::Timeout, which is a value within a
// RequestError.
class DisconnectionTimeOutException : public DisconnectionException {
public:
    explicit DisconnectionTimeOutException(std::exception_ptr inner = nullptr)
        : DisconnectionException("A request timed out.", std::move(inner)) {}
};

class DisconnectionReachabilityException : public DisconnectionException {
public:
    explicit DisconnectionReachabilityException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Reachability dropped to unreachable.", std::move(inner)) {}
};

class DisconnectionIncorrectFormatException : public DisconnectionException {
public:
    explicit DisconnectionIncorrectFormatException(std::exception_ptr inner = nullptr)
        : DisconnectionException("Command was improperly formatted.", std::move(inner)) {}
};

// The one class here with data besides the message: it also names the login service.
class DisconnectionThirdPartyException : public DisconnectionException {
public:
    // The id comes first, so to give only a cause, pass `{}` before it. The base is built before
    // the member, so the message can still read `loginServiceId` before it is moved away. The id
    // "abc" ends the message with: login service "abc".
    explicit DisconnectionThirdPartyException(std::string loginServiceId = {},
                                              std::exception_ptr inner = nullptr)
        : DisconnectionException(
              loginServiceId.empty()
                  ? "Third party validation failed."
                  : "Third party validation failed with login service \"" + loginServiceId + "\".",
              std::move(inner)),
          LoginServiceId(std::move(loginServiceId)) {}

    // Empty when the thrower named no service. Changing it later leaves the message as it was.
    std::string LoginServiceId;
};

}  // namespace OvrinNet
