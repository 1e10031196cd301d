/*
 * Describes the "removeFriend" POST, whose account id the friend rules also use to erase the entry
 * from the friends list.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct RemoveFriendBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct RemoveFriendResponse {
    enum class FailureReasonCode { None, PlayersNotFriends };
    // PlayersNotFriends is "f" here but "n" in the battle commands, so these arrays can't be
    // shared.
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "f"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Ends a friendship.
using RemoveFriendRequest = Post<"removeFriend", RemoveFriendBody, RemoveFriendResponse>;

}  // namespace OvrinNet::WebServices
