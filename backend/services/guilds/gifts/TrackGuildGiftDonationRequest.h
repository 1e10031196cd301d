/*
 * Describes the request that records a donation: it names the gift, the amount and type of the
 * resource and the account that asked, and gets back a failure code.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct TrackGuildGiftDonationBody {
    std::int64_t guildGiftId = 0;
    std::int64_t resourceAmount = 0;
    std::int64_t resourceType = 0;
    // The account that made the wish, not the one that donates; the body has no field for the
    // donor.
    std::int64_t requesterAccountId = 0;

    FieldTable Fields() {
        return {{"guildGiftId", guildGiftId},
                {"resourceAmount", resourceAmount},
                {"resourceType", resourceType},
                {"requesterAccountId", requesterAccountId}};
    }
};

struct TrackGuildGiftDonationResponse {
    enum class FailureReasonCode { None, AccountNotInGuild, GuildGiftNotFound };
    // Paired by position, with "n" for the missing guild and "g" for the missing gift.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n", "g"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Records that the player has given towards a wish.
using TrackGuildGiftDonationRequest =
    Post<"trackGuildGiftDonation", TrackGuildGiftDonationBody, TrackGuildGiftDonationResponse>;

}  // namespace OvrinNet::WebServices
