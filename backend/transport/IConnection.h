#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

#include "backend/transport/SocketException.h"
#include "core/tasks/Task.h"
#include "support/time/TimeSpan.h"

namespace OvrinNet {

enum class CloseType {
    /// Sends what is waiting, and lets the reads that have begun end.
    Graceful,
    /// Sends what is waiting.
    Immediate,
    /// Resets the connection at once.
    Forced
};

/// Called on the socket thread each time that nothing has come or gone for so long.
struct ConnectionIdleHandler {
    TimeSpan Delay;
    std::function<void()> Callback;
};

/// One TCP connection. Any thread may use it; reads end in the order of their calls, and so do writes. The
/// first `SocketException` ends the connection, and with it all that waits.
class IConnection {
public:
    virtual ~IConnection() = default;

    /// Exactly so many bytes. Memory is taken as they come, so a size from the peer costs nothing by itself.
    virtual Task<std::vector<std::byte>> Read(std::size_t size) = 0;
    virtual Task<> Write(std::vector<std::byte> data) = 0;

    /// Goes on under TLS, before anything else is read or written. Fails unless the peer proves to be that
    /// host, by the system's certificates or by the one given, in PEM.
    virtual Task<> AuthenticateAsClient(std::string hostname, std::string trustedCertificate = {}) = 0;

    /// Fails for a connection that has ended, or is closing and isn't forced.
    virtual Task<> Close(CloseType type) = 0;
};

}  // namespace OvrinNet
