#pragma once

#include "backend/transport/web-socket/WebSocketConnection.h"
#include "core/life/Ref.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

class ConnectionManager;
class DebugEventMediator;
class IUserAgentProvider;

struct WebSocketOptions {
    WebSocketHeaders Headers;
    CancellationToken Cancellation;
    /// For the TCP connection alone.
    std::optional<TimeSpan> Timeout;
    /// After so long a silence the server is pinged, and after twice that it counts as gone.
    std::optional<TimeSpan> KeepAlive;
    /// In PEM: one more to trust besides those of the system.
    std::string TrustedCertificate;
};

/// Opens WebSockets, plain ("ws", "http") or under TLS ("wss", "https").
class WebSocketProtocol final : public Trackable {
public:
    WebSocketProtocol(Ref<ConnectionManager> connections, Ref<IUserAgentProvider> userAgent,
                      Ref<DebugEventMediator> debugEvents)
        : _connections(std::move(connections)),
          _userAgent(std::move(userAgent)),
          _debugEvents(std::move(debugEvents)) {}

    /// On the main thread. Throws at once for an address, or a header, that can't be one.
    Task<std::shared_ptr<WebSocketConnection>> ConnectAsync(std::string_view url,
                                                            WebSocketOptions options = {});

private:
    DebugReport NewReport(MonotonicTime start) const;

    const Ref<ConnectionManager> _connections;
    const Ref<IUserAgentProvider> _userAgent;
    const Ref<DebugEventMediator> _debugEvents;
};

}  // namespace OvrinNet
