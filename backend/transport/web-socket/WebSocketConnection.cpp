/*
 * Sends and receives whole WebSocket messages over an `IConnection` and reports them for
 * debugging, outgoing ones before they are sent and incoming ones once read. The work moves to the
 * socket thread, which guards the state without a lock. Receives form a chain through
 * `_currentReceive`, each waiting for the one before, and an unforced `CloseAsync` waits for the
 * end of that chain.
 */
#include "backend/transport/web-socket/WebSocketConnection.h"

#include "support/bytes/BinaryWriter.h"
#include "support/text/Text.h"

namespace OvrinNet {

using WebSocketFrames::Opcode;

namespace {

DebugEvent::Kind Received(const WebSocketMessage& message) {
    if (const auto* text = std::get_if<std::string>(&message)) return WsTextEvent{Direction::Incoming, *text};
    if (const auto* close = std::get_if<WebSocketClose>(&message))
        return WsCloseEvent{Direction::Incoming, close->Code, close->Reason};
    return WsBinaryEvent{Direction::Incoming, std::get<std::vector<std::byte>>(message)};
}

/// Ends when the task has, however that has.
Task<> EndOf(Task<> task) {
    try {
        co_await task;
    } catch (...) {
        // Whoever began it hears of that.
    }
}

}  // namespace

Task<> WebSocketConnection::SendTextAsync(std::string data) {
    if (!IsValidUtf8(data)) throw ArgumentException("The text is no valid UTF-8.", "data");
    const auto bytes = AsBytes(data);
    _report(WsTextEvent{Direction::Outgoing, data});
    return Send(Opcode::Text, {bytes.begin(), bytes.end()});
}

Task<> WebSocketConnection::SendBinaryAsync(std::vector<std::byte> data) {
    _report(WsBinaryEvent{Direction::Outgoing, data});
    return Send(Opcode::Binary, std::move(data));
}

Task<> WebSocketConnection::SendCloseAsync(std::uint16_t code, std::string reason) {
    std::vector<std::byte> payload;
    // The code takes the first two bytes, high byte first: 1000 becomes 03 E8. With 125 bytes at
    // most in a control frame, 123 are left for the reason; a longer one makes `Send` fail.
    BinaryWriter(payload).WriteBigEndian(code);
    BinaryWriter(payload).Write(AsBytes(reason));
    _report(WsCloseEvent{Direction::Outgoing, code, std::move(reason)});
    return Send(Opcode::Close, std::move(payload));
}

Task<> WebSocketConnection::Send(Opcode opcode, std::vector<std::byte> payload) {
    // The coroutine itself holds only a bare `this`, so this keeps the object alive while it is
    // suspended.
    const auto self = shared_from_this();
    co_await *_thread;
    ThrowIfClosed();
    // All in one step, so that no other message comes between them. If one fails, so does the last.
    Task<> last;
    for (auto& frame : WebSocketFrames::Write(opcode, payload))
        last = _connection->Write(std::move(frame));
    co_await last;
}

Task<WebSocketMessage> WebSocketConnection::ReceiveAsync() {
    const auto self = shared_from_this();
    co_await *_thread;
    ThrowIfClosed();

    const TaskCompletionSource<> done;
    // Nothing suspends between the move to the thread and this exchange, so the chain follows the
    // order of arrival there.
    const Task<> previous = std::exchange(_currentReceive, done.Task());
    try {
        // If the previous one fails while this one waits, this one fails with it. One that had
        // failed earlier is passed over.
        if (!previous.IsCompleted()) co_await previous;
        WebSocketMessage message =
            co_await WebSocketFrames::Read(_connection, [this] { _isPingUnanswered = false; });
        _report(Received(message));
        done.SetResult();
        co_return message;
    } catch (...) {
        done.SetException(std::current_exception());
        throw;
    }
}

Task<> WebSocketConnection::CloseAsync(bool force) {
    const auto self = shared_from_this();
    co_await *_thread;
    ThrowIfClosed();
    // Set before the waiting, so that no new receive can join the chain. Those already in it have
    // passed the check and go on.
    _isClosed = true;
    if (!force) co_await EndOf(_currentReceive);
    co_await EndOf(_connection->Close(force ? CloseType::Forced : CloseType::Immediate));
}

void WebSocketConnection::KeepAlive() {
    // An answer would only be seen by a receive.
    if (_currentReceive.IsCompleted()) return;
    // The first quiet spell sets the flag and pings. If no pong has cleared it by the next, the
    // connection is reset.
    std::ignore = std::exchange(_isPingUnanswered, true) ? _connection->Close(CloseType::Forced)
                                                         : Send(Opcode::Ping, {});
}

void WebSocketConnection::ThrowIfClosed() const {
    if (_isClosed) throw ObjectDisposedException("IWebSocketConnection");
}

}  // namespace OvrinNet
