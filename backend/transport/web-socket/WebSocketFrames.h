#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <variant>

#include "backend/transport/IConnection.h"

// The frames of RFC 6455, as a client writes and reads them.

namespace OvrinNet {

class WebSocketProtocolException : public Exception {
public:
    WebSocketProtocolException(std::uint16_t code, bool recoverable, const std::string& message,
                               std::exception_ptr inner = nullptr)
        : Exception(message, std::move(inner)), Code(code), Recoverable(recoverable) {}

    /// As a close message would have it.
    std::uint16_t Code;
    /// The next frame can still be found.
    bool Recoverable;
};

struct WebSocketClose {
    std::uint16_t Code = 0;
    std::string Reason;

    friend bool operator==(const WebSocketClose&, const WebSocketClose&) = default;
};

using WebSocketMessage = std::variant<std::string, std::vector<std::byte>, WebSocketClose>;

namespace WebSocketFrames {

enum class Opcode : std::uint8_t { Continuation = 0, Text = 1, Binary = 2, Close = 8, Ping = 9, Pong = 10 };

inline constexpr std::size_t FragmentationThreshold = 65'536;
inline constexpr std::size_t MostMessageBytes = 64 << 20;

/// The masked frames of one message.
std::vector<std::vector<std::byte>> Write(Opcode opcode, std::span<const std::byte> payload);

/// Reads up to the end of the next message, and answers pings on the way.
Task<WebSocketMessage> Read(std::shared_ptr<IConnection> connection, std::function<void()> onPong);

}  // namespace WebSocketFrames
}  // namespace OvrinNet
