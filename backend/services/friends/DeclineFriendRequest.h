/*
 * Binds the "declineFriendRequest" POST to the account id of the player being declined; the friend
 * rules check the id and use it to erase that player's entry from the friends list.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct DeclineFriendRequestBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct DeclineFriendRequestResponse : NoFields {
    static constexpr bool NullablePayloadData = true;
};

/// Declines a request to be friends.
using DeclineFriendRequest =
    Post<"declineFriendRequest", DeclineFriendRequestBody, DeclineFriendRequestResponse>;

}  // namespace OvrinNet::WebServices
