/*
 * Describes the "notifyRefusalFriendBattleRequest" POST, the counterpart to the challenge: the
 * account id is that of the player who sent it, and one failure code comes back.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct NotifyRefusalFriendBattleBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct NotifyRefusalFriendBattleResponse {
    enum class FailureReasonCode { None, PlayersNotFriends };
    // Same order as the enumerators; PlayersNotFriends is "n", as in the challenge's answer.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Tells a friend that his challenge is refused.
using NotifyRefusalFriendBattleRequest =
    Post<"notifyRefusalFriendBattleRequest", NotifyRefusalFriendBattleBody,
         NotifyRefusalFriendBattleResponse>;

}  // namespace OvrinNet::WebServices
