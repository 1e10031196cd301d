#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "backend/transport/IConnection.h"
#include "backend/transport/SocketThread.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

struct ConnectOptions {
    /// For the look-up and all addresses together.
    std::optional<TimeSpan> Timeout;
    CancellationToken Cancellation;
    std::optional<ConnectionIdleHandler> Idle;
};

/// Opens TCP connections, and owns the thread that serves them. When it goes, all of them are closed.
class ConnectionManager final : public Trackable {
public:
    ~ConnectionManager() override { _thread->Stop(); }

    /// Tries the host's addresses one after the other, IPv6 first, and all but the last for a few seconds.
    /// Running out of time cancels the task, as the token does.
    Task<std::shared_ptr<IConnection>> Connect(std::string hostname, std::uint16_t port,
                                               ConnectOptions options = {});

    /// Takes over a connected socket, such as a server has accepted. On the socket thread only.
    std::shared_ptr<IConnection> Adopt(int socket, bool isIPv6 = false);

    const std::shared_ptr<SocketThread>& Thread() const noexcept { return _thread; }

private:
    const std::shared_ptr<SocketThread> _thread = std::make_shared<SocketThread>();
};

}  // namespace OvrinNet
