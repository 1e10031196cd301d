#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct JoinGuildBody {
    std::int64_t guildId = 0;

    FieldTable Fields() { return {{"guildId", guildId}}; }
};

struct JoinGuildResponse {
    enum class FailureReasonCode {
        None,
        AlreadyInGuild,
        TooManyPendingRequests,
        GuildNotFound,
        RequestAlreadyExists,
        Banned
    };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "o", "x", "j", "b"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Asks to be let into a closed guild.
using JoinGuildRequest = Post<"sendJoinGuildRequest", JoinGuildBody, JoinGuildResponse>;

}  // namespace OvrinNet::WebServices
