#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildJoinShareableLinkBody : NoFields {};

struct GuildJoinShareableLinkResponse {
    enum class FailureReasonCode { None, CallerNotInAGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g"}; }

    std::string dynamicLink{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"dynamicLink", dynamicLink}, {"failureReasonCode", failureReasonCode}}; }
};

/// The link with which others can join the player's guild.
using GetGuildJoinShareableLink =
    Get<"guildJoinShareableLink", GuildJoinShareableLinkBody, GuildJoinShareableLinkResponse>;

}  // namespace OvrinNet::WebServices
