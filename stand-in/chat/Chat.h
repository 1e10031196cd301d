#pragma once

#include "backend/chat/ChatToken.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// Lets the caller into a channel for an hour. Whoever hands it out decides who may: the guilds, for theirs.
ChatToken IssueChatToken(Call& call, const std::string& channel, bool canWrite = true);

/// His keys stop working, and he hears no more of it.
void RevokeChatAccess(Call& call, std::int64_t accountId, const std::string& channel);

/// In the caller's name, whether or not he has a key. Gives the message's identifier.
Guid PostUserMessage(Call& call, const std::string& channel, std::string text);

/// Posts in the server's own name, to the history and to all who listen.
void PostSystemMessage(Call& call, const std::string& channel, std::string_view type, GameServerMap payload);

/// `PostSystemMessage(call, channel, joined)`, for one of the `CoreSystemMessages`.
template <class Content>
void PostSystemMessage(Call& call, const std::string& channel, const Content& content) {
    PostSystemMessage(call, channel, Content::TypeId,
                      FromJsonValue<GameServerMap>(ToValue(content, Dialect::Wire)));
}

void AddChatCommands(Commands& commands);

}  // namespace StandIn
