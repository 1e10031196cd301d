/*
 * Defines the gift record that both gift list responses carry in collectionData, with its ids,
 * times in milliseconds, resource and amounts.
 */
#pragma once

#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// A member's wish for some resource, and how much of it he has been given.
struct GuildGift {
    std::int64_t guildGiftId = 0;
    std::int64_t requesterAccountId = 0;
    std::int64_t creationTimeMillis = 0;
    std::int64_t conclusionTimeMillis = 0;
    std::int64_t requestedResourceType = 0;
    std::int64_t requestedResourceAmount = 0;
    // Counts towards requestedResourceAmount: with 100 requested and 30 donated, 70 are still
    // open.
    std::int64_t totalDonatedResourceAmount = 0;

    // The keys equal the member names, but they are separate strings, so renaming a member leaves
    // the wire format as it was.
    FieldTable Fields() {
        return {{"guildGiftId", guildGiftId},
                {"requesterAccountId", requesterAccountId},
                {"creationTimeMillis", creationTimeMillis},
                {"conclusionTimeMillis", conclusionTimeMillis},
                {"requestedResourceType", requestedResourceType},
                {"requestedResourceAmount", requestedResourceAmount},
                {"totalDonatedResourceAmount", totalDonatedResourceAmount}};
    }
};

}  // namespace OvrinNet::WebServices
