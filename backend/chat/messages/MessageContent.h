#pragma once

#include <cstdint>
#include <string>

#include "backend/values/Values.h"

// What a message of the chat says. Who shows it asks for the class: `message.As<UserContent>()`.

namespace OvrinNet {

struct IMessageContent {
    virtual ~IMessageContent() = default;
};

struct UserContent final : IMessageContent {
    UserContent(std::int64_t sender, std::string text) : Sender(sender), Text(std::move(text)) {}

    std::int64_t Sender;
    std::string Text;
};

/// A message of the server's own whose type isn't known, or that can't be read as that type.
struct RawSystemContent final : IMessageContent {
    RawSystemContent(std::string type, GameServerMap fields)
        : Type(std::move(type)), Fields(std::move(fields)) {}

    std::string Type;
    GameServerMap Fields;
};

}  // namespace OvrinNet
