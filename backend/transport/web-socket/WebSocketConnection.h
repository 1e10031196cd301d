#pragma once

#include "backend/transport/SocketThread.h"
#include "backend/transport/web-socket/WebSocketFrames.h"
#include "backend/transport/web-socket/WebSocketHandshake.h"

namespace OvrinNet {

/// An open WebSocket. Any thread may use it; sends take place in the order of their calls, and so do
/// receives. Once it is closed, all fail with an `ObjectDisposedException`.
class WebSocketConnection final : public Trackable, public std::enable_shared_from_this<WebSocketConnection> {
public:
    WebSocketConnection(std::shared_ptr<SocketThread> thread, std::shared_ptr<IConnection> connection,
                        DebugReport report)
        : _thread(std::move(thread)), _connection(std::move(connection)), _report(std::move(report)) {}

    Task<> SendTextAsync(std::string data);
    Task<> SendBinaryAsync(std::vector<std::byte> data);
    /// Closes nothing: receive until the server's close message, then call `CloseAsync`.
    Task<> SendCloseAsync(std::uint16_t code, std::string reason = {});

    Task<WebSocketMessage> ReceiveAsync();

    /// Unless it is forced, it waits for what has been begun.
    Task<> CloseAsync(bool force);

    /// On the socket thread, when the line is quiet: pings, or hangs up if the last ping had no answer.
    void KeepAlive();

private:
    Task<> Send(WebSocketFrames::Opcode opcode, std::vector<std::byte> payload);
    void ThrowIfClosed() const;

    const std::shared_ptr<SocketThread> _thread;
    const std::shared_ptr<IConnection> _connection;
    const DebugReport _report;

    // These belong to the socket thread.
    Task<> _currentReceive = CompletedTask();
    bool _isPingUnanswered = false;
    bool _isClosed = false;
};

}  // namespace OvrinNet
