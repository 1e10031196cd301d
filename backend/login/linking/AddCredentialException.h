#pragma once

#include "backend/login/messages/AddCredentialRequest.h"
#include "core/errors/Errors.h"

namespace OvrinNet {

/// At which step linking a credential has failed.
class AddCredentialException : public Exception {
public:
    using Exception::Exception;
};

class AddCredentialInvalidServiceException : public AddCredentialException {
public:
    AddCredentialInvalidServiceException()
        : AddCredentialException("The service being added is currently invalid.") {}
};

class AddCredentialRequestException : public AddCredentialException {
public:
    explicit AddCredentialRequestException(std::exception_ptr inner)
        : AddCredentialException("An error occurred with the add credential request.", std::move(inner)) {}
};

class AddCredentialBindingException : public AddCredentialException {
public:
    AddCredentialBindingException(CredentialResult result, const std::string& message)
        : AddCredentialException(message), Result(result) {}

    CredentialResult Result;
};

class AddCredentialStatusException : public AddCredentialException {
public:
    explicit AddCredentialStatusException(std::exception_ptr inner)
        : AddCredentialException("Status server is not online.", std::move(inner)) {}
};

class AddCredentialDisableCredentialsException : public AddCredentialException {
public:
    explicit AddCredentialDisableCredentialsException(std::exception_ptr inner)
        : AddCredentialException("An error occurred while disabling credentials.", std::move(inner)) {}
};

class AddCredentialAccountSwitchException : public AddCredentialException {
public:
    explicit AddCredentialAccountSwitchException(std::exception_ptr inner)
        : AddCredentialException("An error occurred when switching account.", std::move(inner)) {}
};

}  // namespace OvrinNet
