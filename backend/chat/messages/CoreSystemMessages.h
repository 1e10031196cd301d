#pragma once

#include "backend/chat/messages/MessageContent.h"

// What the chat server itself posts in every game.

namespace OvrinNet {

struct MessageBlocked : IMessageContent {
    static constexpr std::string_view TypeId = "core.msg.block";
    FieldTable Fields() { return {{"i", MessageId}}; }

    Guid MessageId;
};

struct GuildMessage : IMessageContent {
    FieldTable Fields() { return {{"sa", MemberId}}; }

    /// Who has acted.
    std::int64_t MemberId = 0;
};

struct UserJoinedGuild : GuildMessage {
    static constexpr std::string_view TypeId = "core.guild.join";
    FieldTable Fields() {
        return GuildMessage::Fields() + FieldTable{{"sia", ChangeMemberId, Field::Optional}};
    }

    std::int64_t ChangeMemberId = 0;
};

struct UserLeftGuild : GuildMessage {
    static constexpr std::string_view TypeId = "core.guild.leave";
};

struct UserKickedFromGuild : GuildMessage {
    static constexpr std::string_view TypeId = "core.guild.kick";
    FieldTable Fields() { return GuildMessage::Fields() + FieldTable{{"sia", ChangeMemberId}}; }

    std::int64_t ChangeMemberId = 0;
};

struct GuildLeadershipTransferred : GuildMessage {
    static constexpr std::string_view TypeId = "core.guild.leadchg";
};

struct UserRoleChanged : GuildMessage {
    FieldTable Fields() {
        return GuildMessage::Fields() + FieldTable{{"sia", ChangedMemberId}, {"rid", RoleId}};
    }

    std::int64_t ChangedMemberId = 0;
    std::int64_t RoleId = 0;
};

struct UserPromoted : UserRoleChanged {
    static constexpr std::string_view TypeId = "core.guild.promote";
};

struct UserDemoted : UserRoleChanged {
    static constexpr std::string_view TypeId = "core.guild.demote";
};

}  // namespace OvrinNet
