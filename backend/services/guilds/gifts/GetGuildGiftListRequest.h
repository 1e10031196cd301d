/*
 * Describes a query without fields for the guild's gifts, answered with a failure code and a list
 * of GuildGift entries.
 */
#pragma once

#include "backend/services/guilds/gifts/GuildGift.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildGiftListBody : NoFields {};

struct GuildGiftListResponse {
    // Declared cacheable for the session and per user, with a span of one minute, so a list may
    // lag behind recent donations.
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(1)};

    enum class FailureReasonCode { None, AccountNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<GuildGift> collectionData{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"collectionData", collectionData}};
    }
};

/// The wishes of all members.
using GetGuildGiftListRequest = Get<"guildGiftList", GuildGiftListBody, GuildGiftListResponse>;

}  // namespace OvrinNet::WebServices
