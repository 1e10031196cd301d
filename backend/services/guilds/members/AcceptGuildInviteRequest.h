/*
 * Describes the acceptance of an invitation, named by its sender and guild, and answers with a
 * failure code alone.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AcceptGuildInviteBody {
    std::int64_t accountIdSender = 0;
    // The default 0 is refused by the check in GuildMemberRules.cpp, so this must be set.
    std::int64_t guildId = 0;

    FieldTable Fields() { return {{"accountIdSender", accountIdSender}, {"guildId", guildId}}; }
};

struct AcceptGuildInviteResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode {
        None,
        IsNotAuthorized,
        GuildNotFound,
        InvitationNotFound,
        InvitedPlayerLimit,
        GuildIsFull,
        ConcurrentAccess
    };
    // The letters are no abbreviations: GuildIsFull is "h" and ConcurrentAccess is "f". Only the
    // position links a text to its enumerator, so both lists must change together.
    friend constexpr auto WireTexts(FailureReasonCode) {
        return std::array{"None", "m", "n", "i", "j", "h", "f"};
    }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Joins the guild that has invited the player.
using AcceptGuildInviteRequest = Post<"acceptGuildInvite", AcceptGuildInviteBody, AcceptGuildInviteResponse>;

}  // namespace OvrinNet::WebServices
