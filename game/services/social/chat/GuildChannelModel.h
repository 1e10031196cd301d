#pragma once

#include <string>
#include <utility>

#include "game/services/social/chat/ChannelModel.h"

namespace Havrel {

class GuildModel;

/// The channel of a guild, whose live messages also tell who comes and goes. Its history changes nothing.
class GuildChannelModel final : public ChannelModel {
public:
    GuildChannelModel(std::string id, ChatModel& chat, GuildModel& guild)
        : ChannelModel(std::move(id), chat), _guild(guild) {}

    void AddMessage(const ChatMessage& message, MessageState state) override;

private:
    GuildModel& _guild;
};

}  // namespace Havrel
