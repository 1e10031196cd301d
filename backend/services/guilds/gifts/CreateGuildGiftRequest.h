/*
 * Describes the request that opens a gift wish: resource, amount and end time go out, and a
 * failure code and the id of the new gift come back.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct CreateGuildGiftBody {
    std::int64_t requestedResourceType = 0;
    // The default does not pass the check in AddGuildGiftAndStorageRules, which wants at least 1,
    // so the caller must set an amount.
    std::int64_t requestedResourceAmount = 0;
    std::int64_t conclusionTimeMillis = 0;

    FieldTable Fields() {
        return {{"requestedResourceType", requestedResourceType},
                {"requestedResourceAmount", requestedResourceAmount},
                {"conclusionTimeMillis", conclusionTimeMillis}};
    }
};

struct CreateGuildGiftResponse {
    enum class FailureReasonCode {
        None,
        AccountNotInGuild,
        ExceedGuildGiftMax,
        ConclusionTimeTooFar,
        ConclusionTimePass
    };
    // Matched by position: ConclusionTimeTooFar is "f" and ConclusionTimePass is "p".
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n", "o", "f", "p"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    // Stays 0 unless the response supplies an id, so look at failureReasonCode first.
    std::int64_t guildGiftId = 0;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}, {"guildGiftId", guildGiftId}}; }
};

/// Asks the other members for an amount of one resource.
using CreateGuildGiftRequest = Post<"createGuildGift", CreateGuildGiftBody, CreateGuildGiftResponse>;

}  // namespace OvrinNet::WebServices
