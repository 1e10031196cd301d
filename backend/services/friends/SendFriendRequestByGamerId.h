/*
 * Describes the "sendFriendRequestByGamerId" POST: a gamer id goes out, and the account id behind
 * it comes back with one failure code. The friend rules need that account id to add the pending
 * entry.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct SendFriendRequestByGamerIdBody {
    std::string gamerId{};

    FieldTable Fields() { return {{"gamerId", gamerId}}; }
};

struct SendFriendRequestByGamerIdResponse {
    enum class FailureReasonCode {
        None,
        OtherPlayerLimit,
        CallerLimit,
        OtherPlayerDecline,
        FailedToCompleteOnServer,
        BadGamerId
    };
    // One text per enumerator, in order; BadGamerId is the last on both sides, as "i".
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "m", "d", "f", "i"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

/// Asks the player of that name to be a friend.
using SendFriendRequestByGamerId =
    Post<"sendFriendRequestByGamerId", SendFriendRequestByGamerIdBody, SendFriendRequestByGamerIdResponse>;

}  // namespace OvrinNet::WebServices
