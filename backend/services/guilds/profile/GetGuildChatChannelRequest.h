#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildChatChannelInfo {
    std::string ChannelId{};
    std::string AccessToken{};
    bool CanWrite = false;
    std::int64_t ExpirationTimestamp = 0;

    FieldTable Fields() {
        return {{"guildChatRoom", ChannelId},
                {"guildChatRoomToken", AccessToken, Field::Secret},
                {"writeRight", CanWrite},
                {"expirationDateInMillis", ExpirationTimestamp}};
    }
};

struct GetGuildChatChannelBody : NoFields {};

struct GetGuildChatChannelResponse {
    enum class FailureReasonCode { None, NotInAGuild, InvalidPermission };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "n"}; }

    std::optional<GuildChatChannelInfo> ChannelInfo{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"guildChatRoomInfo", ChannelInfo, Field::Optional},
                {"failureReasonCode", failureReasonCode}};
    }
};

/// The access to the chat channel of the player's guild.
using GetGuildChatChannelRequest = Get<"guildChatRoom", GetGuildChatChannelBody, GetGuildChatChannelResponse>;

}  // namespace OvrinNet::WebServices
