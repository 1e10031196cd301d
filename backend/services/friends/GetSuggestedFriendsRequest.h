/*
 * Describes the "suggestedFriends" GET, whose answer is a list of account ids that the friend
 * rules extend after a suggestion is added.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct SuggestedFriendEntry {
    std::int64_t suggestedFriendAccountId = 0;

    FieldTable Fields() { return {{"suggestedFriendAccountId", suggestedFriendAccountId}}; }
};

struct GetSuggestedFriendsBody : NoFields {};

struct GetSuggestedFriendsResponse {
    // Unlike the friends list, this one is held for the session only and has no time span of its
    // own.
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled};

    std::vector<SuggestedFriendEntry> list{};

    FieldTable Fields() { return {{"collectionData", list}}; }
};

/// Players whom the player may want as friends.
using GetSuggestedFriendsRequest =
    Get<"suggestedFriends", GetSuggestedFriendsBody, GetSuggestedFriendsResponse>;

}  // namespace OvrinNet::WebServices
