#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct DeclineGuildInviteBody {
    std::int64_t guildId = 0;
    std::int64_t accountIdSender = 0;

    FieldTable Fields() { return {{"guildId", guildId}, {"accountIdSender", accountIdSender}}; }
};

struct DeclineGuildInviteResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None, InvitationNotFound };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "i"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Turns an invitation down.
using DeclineGuildInviteRequest =
    Post<"declineGuildInvite", DeclineGuildInviteBody, DeclineGuildInviteResponse>;

}  // namespace OvrinNet::WebServices
