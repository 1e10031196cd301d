/*
 * Binds the "addSuggestedFriend" POST to a body of one account id and an answer without fields;
 * the friend rules check that id and append it to the suggested friends already held.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AddSuggestedFriendBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct AddSuggestedFriendResponse : NoFields {
    static constexpr bool NullablePayloadData = true;
};

/// Puts a player among the suggested friends.
using AddSuggestedFriendRequest =
    Post<"addSuggestedFriend", AddSuggestedFriendBody, AddSuggestedFriendResponse>;

}  // namespace OvrinNet::WebServices
