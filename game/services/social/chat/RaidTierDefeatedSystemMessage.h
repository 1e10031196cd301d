/*
 * Describes a guild message that adds one optional number, under the key t, to the fields of its
 * base; GuildChannelModel reacts to its type alone.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "backend/chat/messages/CoreSystemMessages.h"

namespace Havrel {

struct RaidTierDefeatedSystemMessage : OvrinNet::GuildMessage {
    static constexpr std::string_view TypeId = "Havrel.guild.raidTierDefeated";

    OvrinNet::FieldTable Fields() {
        return GuildMessage::Fields() + OvrinNet::FieldTable{{"t", TierDefeated, OvrinNet::Field::Optional}};
    }

    /// From 0.
    std::int64_t TierDefeated = 0;
};

}  // namespace Havrel
