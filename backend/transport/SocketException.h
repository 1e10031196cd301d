#pragma once

#include <string>

#include "core/errors/Errors.h"

namespace OvrinNet {

enum class SocketError {
    /// The message tells what the system said.
    Other,
    ConnectionReset,
    NotConnected,
    /// One side has ended the connection in good order.
    Shutdown
};

class SocketException : public IOException {
public:
    SocketException(SocketError code, const std::string& message) : IOException(message), Code(code) {}

    SocketError Code;
};

}  // namespace OvrinNet
