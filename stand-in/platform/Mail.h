#pragma once

#include "backend/game-server/commands/InGameMessagesCommands.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

// The first and the last type of mail that gives something
inline constexpr int ResourceMail = 2;
inline constexpr int LeaderboardMail = 4;
/// Of resources, in one message: "res1" and "amo1", and so on.
inline constexpr int MostGifts = 5;

/// An account's messages, the oldest first.
struct Mailbox {
    static constexpr const char* Unread = "u";
    static constexpr const char* Read = "r";

    FieldTable Fields() { return {{"messages", Messages}}; }

    /// Refuses an id that it doesn't have.
    OvrinNet::InGameMessage& Get(std::int64_t id);
    OvrinNet::InGameMessage Take(std::int64_t id);

    std::vector<OvrinNet::InGameMessage> Messages;
};

/// Gives the message its id, date and status, and returns the id. Without a `DateExpires` it lasts a month.
std::int64_t SendMail(Call& call, std::int64_t accountId, OvrinNet::InGameMessage message);

/// Sends resources, by their uids, with as many messages as it takes.
void SendGifts(Call& call, std::int64_t accountId, const LooseMap& content,
               const OrderedDictionary<std::string, std::int64_t>& amounts);

void AddMailCommands(Commands& commands);

}  // namespace StandIn
