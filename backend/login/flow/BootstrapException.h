/*
 * Gives the login flow one family of errors, so that a handler can catch them all by their base or
 * pick out a single cause by its type.
 */
#pragma once

#include "core/errors/Errors.h"

namespace OvrinNet {

/// The login flow hasn't been given what it asked for.
class BootstrapException : public Exception {
public:
    using Exception::Exception;
};

class BootstrapListenerException : public BootstrapException {
public:
    BootstrapListenerException() : BootstrapException("Listener must be set") {}
};

class BootstrapCoppaException : public BootstrapException {
public:
    BootstrapCoppaException() : BootstrapException("The gate should change the state of the COPPA") {}
};

class BootstrapGdprException : public BootstrapException {
public:
    BootstrapGdprException() : BootstrapException("The gate should change the state of the GDPR") {}
};

// Has no text of its own: the code that throws it passes the message through the inherited
// constructors.
class BootstrapLoginMethodException : public BootstrapException {
public:
    using BootstrapException::BootstrapException;
};

// The state goes to the end of the message as it is given: "Undefined" makes "Terms are in a wrong
// state Undefined".
class BootstrapTermsOnlineOptionException : public BootstrapException {
public:
    explicit BootstrapTermsOnlineOptionException(const std::string& state)
        : BootstrapException("Terms are in a wrong state " + state) {}
};

class BootstrapTermsUnchangedException : public BootstrapException {
public:
    BootstrapTermsUnchangedException() : BootstrapException("Terms should be agreed before proceeding.") {}
};

}  // namespace OvrinNet
