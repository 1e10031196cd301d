/*
 * Describes the request that removes one gift, named by its id, and answers with a failure code
 * alone.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct DeleteGuildGiftBody {
    std::int64_t guildGiftId = 0;

    FieldTable Fields() { return {{"guildGiftId", guildGiftId}}; }
};

struct DeleteGuildGiftResponse {
    enum class FailureReasonCode { None, GuildGiftNotFound, AccountNotInGuild };
    // Here "g" stands for a gift that was not found and "n" for an account without a guild, in the
    // order of the enumerators.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Withdraws a wish.
using DeleteGuildGiftRequest = Post<"deleteGuildGift", DeleteGuildGiftBody, DeleteGuildGiftResponse>;

}  // namespace OvrinNet::WebServices
