/*
 * Describes the banning of several players at once. The body names a guild and up to 50 accounts,
 * and the response answers on two levels: one code for the whole request and one record per player
 * in results.
 */
#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct BanResult {
    enum class FailureReasonCode { None, AlreadyBanned, IsInGuild };
    // In this enum "g" is IsInGuild, whereas in BanPlayerResponse it is UserNotInGuild. The same
    // letter must be read by the enum it belongs to.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "x", "g"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

struct BanPlayerBody {
    static constexpr int BanPlayerLimit = 50;

    std::int64_t guildId = 0;
    LimitedQueue<std::int64_t> accountIds{BanPlayerLimit};

    FieldTable Fields() { return {{"guildId", guildId}, {"accountIds", accountIds}}; }
};

struct BanPlayerResponse {
    enum class FailureReasonCode { None, IsNotAuthorized, IsNotInGuild, UserNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "n", "g"}; }

    // Covers the request as a whole. None here does not rule out a failure in a single record, so
    // check both.
    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<BanResult> results{};

    // The list travels as "banResult", though the member is called results.
    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}, {"banResult", results}}; }
};

/// Keeps players from joining a guild.
using BanPlayerRequest = Post<"banPlayer", BanPlayerBody, BanPlayerResponse>;

}  // namespace OvrinNet::WebServices
