/*
 * Describes the "sendFriendRequestByToken" POST, which sends only a token and gets back a list of
 * outcomes, each with its own failure code and possibly an account id.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct SendFriendRequestByTokenBody {
    std::string token{};

    // Marked as secret, unlike the ids in the other friend commands.
    FieldTable Fields() { return {{"token", token, Field::Secret}}; }
};

struct SendFriendRequestByTokenResponse {
    enum class FailureReasonCode {
        None,
        TokenExpired,
        BadToken,
        CallerEqualSender,
        OtherPlayerLimit,
        OtherPlayerDecline,
        CallerLimit,
        FailedToCompleteOnServer
    };
    friend constexpr auto WireTexts(FailureReasonCode) {
        // The order differs from that of the other friend requests: OtherPlayerDecline comes
        // before CallerLimit here, so "d" stands before "m".
        return std::array{"None", "e", "t", "h", "o", "d", "m", "f"};
    }

    struct FriendRequest {
        // Optional, so that an outcome without an account differs from one with id 0.
        std::optional<std::int64_t> accountId{};
        FailureReasonCode failureReasonCode = FailureReasonCode::None;

        FieldTable Fields() {
            return {{"accountId", accountId, Field::Optional}, {"failureReasonCode", failureReasonCode}};
        }
    };

    std::vector<FriendRequest> friendRequests{};

    FieldTable Fields() { return {{"friendRequests", friendRequests}}; }
};

/// Asks the player who shared a link to be a friend.
using SendFriendRequestByToken =
    Post<"sendFriendRequestByToken", SendFriendRequestByTokenBody, SendFriendRequestByTokenResponse>;

}  // namespace OvrinNet::WebServices
