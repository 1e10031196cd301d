#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct JoinGuildByTokenBody {
    std::string token{};

    FieldTable Fields() { return {{"token", token, Field::Secret}}; }
};

struct JoinGuildByTokenResponse {
    enum class FailureReasonCode {
        None,
        AlreadyInGuild,
        GuildNotFound,
        TokenHasExpired,
        BadFormatToken,
        IsGuildMaster,
        JoinLimitReached,
        GuildIsFull,
        ConcurrentAccess,
        TokenWasUsed
    };
    friend constexpr auto WireTexts(FailureReasonCode) {
        return std::array{"None", "g", "n", "e", "t", "m", "j", "h", "f", "u"};
    }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::optional<std::int64_t> guildId{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"guildId", guildId, Field::Optional}};
    }
};

/// Joins the guild whose link was shared.
using JoinGuildByToken = Post<"joinGuildByToken", JoinGuildByTokenBody, JoinGuildByTokenResponse>;

}  // namespace OvrinNet::WebServices
