#pragma once

#include "backend/game-server/commands/InGameMessagesCommands.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// An account's messages, the oldest first.
struct Mailbox {
    static constexpr const char* Unread = "u";
    static constexpr const char* Read = "r";

    FieldTable Fields() { return {{"messages", Messages}}; }

    /// Refuses an id that it doesn't have.
    InGameMessage& Get(std::int64_t id);
    InGameMessage Take(std::int64_t id);

    std::vector<InGameMessage> Messages;
};

/// Gives the message its id, date and status, and returns the id. Without a `DateExpires` it lasts a month.
std::int64_t SendMail(Call& call, std::int64_t accountId, InGameMessage message);

void AddMailCommands(Commands& commands);

}  // namespace StandIn
