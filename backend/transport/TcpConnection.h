#pragma once

#include <memory>
#include <optional>

#include "backend/transport/IConnection.h"
#include "backend/transport/SocketThread.h"

namespace OvrinNet {

/// Makes a connection of a connected socket, which it owns from then on. On the socket thread only.
std::shared_ptr<IConnection> MakeTcpConnection(std::shared_ptr<SocketThread> thread, int socket, bool isIPv6,
                                               std::optional<ConnectionIdleHandler> idle);

}  // namespace OvrinNet
