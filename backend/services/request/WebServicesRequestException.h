#pragma once

#include "backend/core/errors/RequestError.h"

namespace OvrinNet::WebServices {

/// Why a web command has failed. Who shows it to the player tells the reasons apart by their classes.
class WebServicesRequestException : public Exception {
public:
    WebServicesRequestException(std::string command, const std::string& message,
                                std::exception_ptr inner = nullptr)
        : Exception(message, std::move(inner)), Command(std::move(command)) {}

    std::string Command;
};

class WebServicesRequestInvalidException : public WebServicesRequestException {
public:
    WebServicesRequestInvalidException(std::string command, const std::exception_ptr& inner)
        : WebServicesRequestException(
              std::move(command),
              inner ? "The request's body is invalid, check the nested exception for details."
                    : "The request's body is invalid.",
              inner) {}
};

class WebServicesRequestDisabledException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestInternalException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestTokenException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestFormatException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestOverloadException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestJsonException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestInvalidResponseException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

class WebServicesRequestNotConnectedException : public WebServicesRequestException {
    using WebServicesRequestException::WebServicesRequestException;
};

/// The exception that stands for an error of a request of that type.
std::exception_ptr ExceptionOf(const RequestError& error, const std::type_info& requestType);

}  // namespace OvrinNet::WebServices
