/*
 * Describes the query for the donations to one gift. The body names the gift and may give a point
 * in time; the response holds a failure code and one entry per donation record, with donor, amount
 * and time.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildGiftDonator {
    std::int64_t donatorAccountId = 0;
    std::int64_t receivedResourceAmount = 0;
    std::int64_t receivedTimeMillis = 0;

    FieldTable Fields() {
        return {{"donatorAccountId", donatorAccountId},
                {"receivedResourceAmount", receivedResourceAmount},
                {"receivedTimeMillis", receivedTimeMillis}};
    }
};

struct GuildGiftDonatorListBody {
    std::int64_t guildGiftId = 0;
    // Left unset, it differs from 0, which would be a real point in time. The field table marks it
    // optional.
    std::optional<std::int64_t> sinceTimeMillis{};

    FieldTable Fields() {
        return {{"guildGiftId", guildGiftId}, {"sinceTimeMillis", sinceTimeMillis, Field::Optional}};
    }
};

struct GuildGiftDonatorListResponse {
    enum class FailureReasonCode { None, AccountNotInGuild, GuildGiftNotFound };
    // A gift that was not found is "r" here but "g" when deleting or tracking, so these texts
    // cannot be shared between the commands.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n", "r"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<GuildGiftDonator> collectionData{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"collectionData", collectionData}};
    }
};

/// Who has given towards a wish.
using GetGuildGiftDonatorListRequest =
    Get<"guildGiftDonatorList", GuildGiftDonatorListBody, GuildGiftDonatorListResponse>;

}  // namespace OvrinNet::WebServices
