#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AcceptFriendRequestBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct AcceptFriendRequestResponse {
    enum class FailureReasonCode { None, OtherPlayerLimit, CallerLimit, NoRequestExist };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "m", "f"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Accepts a request to be friends.
using AcceptFriendRequest = Post<"acceptFriendRequest", AcceptFriendRequestBody, AcceptFriendRequestResponse>;

}  // namespace OvrinNet::WebServices
