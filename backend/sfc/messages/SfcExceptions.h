#pragma once

#include "core/errors/Errors.h"

namespace OvrinNet {

class HandshakeException : public Exception {
public:
    using Exception::Exception;
};

class ProtocolAlreadyConnectedException : public Exception {
public:
    using Exception::Exception;
};

class ProtocolMissingKeyException : public Exception {
public:
    using Exception::Exception;
};

/// Why a request to the game server has failed. It names the command only, as the request holds this.
class RequestException : public Exception {
public:
    RequestException(std::string command, const std::string& message, std::exception_ptr inner = nullptr)
        : Exception(message, std::move(inner)), Command(std::move(command)) {}

    std::string Command;
};

class RequestInvalidException : public RequestException {
public:
    using RequestException::RequestException;
};

class RequestInvalidResponseException : public RequestException {
public:
    using RequestException::RequestException;
};

class RequestNotConnectedException : public RequestException {
public:
    using RequestException::RequestException;
};

}  // namespace OvrinNet
