/*
 * Describes a query without fields that returns a failure code and a list of GuildGift entries.
 */
#pragma once

#include "backend/services/guilds/gifts/GuildGift.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AccountGuildGiftListBody : NoFields {};

// Has the same two fields as GuildGiftListResponse but declares no CacheBehavior.
struct AccountGuildGiftListResponse {
    enum class FailureReasonCode { None, AccountNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    // Empty by default, so only failureReasonCode tells an account without a guild from one
    // without wishes.
    std::vector<GuildGift> collectionData{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"collectionData", collectionData}};
    }
};

/// The player's own wishes.
using GetAccountGuildGiftListRequest =
    Get<"accountGuildGiftList", AccountGuildGiftListBody, AccountGuildGiftListResponse>;

}  // namespace OvrinNet::WebServices
