#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct UnbanResult {
    enum class FailureReasonCode { None, BanNotFound };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "x"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

struct UnbanPlayerBody {
    static constexpr int UnbanPlayerLimit = 50;

    std::int64_t guildId = 0;
    LimitedQueue<std::int64_t> accountIds{UnbanPlayerLimit};

    FieldTable Fields() { return {{"guildId", guildId}, {"accountIds", accountIds}}; }
};

struct UnbanPlayerResponse {
    enum class FailureReasonCode { None, IsNotAuthorized, IsNotInGuild, UserNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "n", "g"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<UnbanResult> results{};

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}, {"unbanResult", results}}; }
};

/// Lifts the bans of some players.
using UnbanPlayerRequest = Post<"unbanPlayer", UnbanPlayerBody, UnbanPlayerResponse>;

}  // namespace OvrinNet::WebServices
