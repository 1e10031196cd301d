/*
 * Describes the "notifyFriendBattleRequest" POST, which names the challenged player by account id
 * and gets back one failure code. The friend rules check the id and hold the refusal's text.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct NotifyFriendBattleBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct NotifyFriendBattleResponse {
    enum class FailureReasonCode { None, PlayersNotFriends };
    // Matched to the enumerators by position, so PlayersNotFriends is "n".
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Challenges a friend to a battle.
using NotifyFriendBattleRequest =
    Post<"notifyFriendBattleRequest", NotifyFriendBattleBody, NotifyFriendBattleResponse>;

}  // namespace OvrinNet::WebServices
