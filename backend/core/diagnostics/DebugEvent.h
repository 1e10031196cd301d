#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "support/bytes/Guid.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/LetterCase.h"
#include "support/time/DateTime.h"

// All that crosses the network, for debugging tools. These hold tokens and keys: never log them.

namespace OvrinNet {

enum class Direction { Incoming, Outgoing };
using DebugHeaders = OrderedDictionary<std::string, std::string, IgnoreCase>;

struct HttpRequestEvent {
    std::string Method;
    std::string Url;
    DebugHeaders Headers;
    std::string Body;
    std::chrono::seconds Timeout{};
};

struct HttpResponseEvent {
    std::string Error;
    std::int64_t Status = 0;
    DebugHeaders Headers;
    std::chrono::milliseconds HeaderDelta{};
    std::uint64_t Size = 0;
    std::string Body;
};

struct SfcConnectEvent {
    std::string Hostname;
    std::uint16_t Port = 0;
};

struct SfcDisconnectEvent {};

struct SfcPacketEvent {
    /// When its encoding began or its decoding ended.
    std::chrono::milliseconds PacketDelta{};
    OvrinNet::Direction Direction{};
    std::string Command;
    std::optional<std::int64_t> SequenceId;
    std::optional<bool> Success;
    std::vector<std::byte> Data;
};

struct WsTextEvent {
    OvrinNet::Direction Direction{};
    std::string Data;
};

struct WsBinaryEvent {
    OvrinNet::Direction Direction{};
    std::vector<std::byte> Data;
};

struct WsCloseEvent {
    OvrinNet::Direction Direction{};
    std::uint16_t Code = 0;
    std::string Reason;
};

struct DebugEvent {
    using Kind = std::variant<HttpRequestEvent, HttpResponseEvent, SfcConnectEvent, SfcDisconnectEvent,
                              SfcPacketEvent, WsTextEvent, WsBinaryEvent, WsCloseEvent>;

    DateTime Timestamp;
    /// Of the connection or the HTTP exchange.
    Guid Identity;
    /// Since that began.
    std::chrono::milliseconds Delta{};
    Kind What;
};

}  // namespace OvrinNet
