/*
 * Describes the "friends" GET and its cacheable answer, one list in which confirmed friends and
 * pending requests are told apart by friendshipStatus. The friend rules edit this list when other
 * commands change a friendship.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct FriendEntry {
    enum class FriendshipStatus { Confirmed, SentPending, ReceivedPending };
    // The texts match the enumerators by position, so SentPending, the second, is "s". Reordering
    // one side alone would change the meaning of the data.
    friend constexpr auto WireTexts(FriendshipStatus) { return std::array{"c", "s", "r"}; }

    enum class FriendshipSource { Facebook, InGame, GooglePlay, GameCenter };
    friend constexpr auto WireTexts(FriendshipSource) { return std::array{"f", "i", "g", "a"}; }

    std::int64_t friendAccountId = 0;
    FriendshipStatus friendshipStatus = FriendshipStatus::Confirmed;
    FriendshipSource friendshipSource = FriendshipSource::Facebook;
    std::int64_t lastModificationDate = 0;

    FieldTable Fields() {
        return {{"friendAccountId", friendAccountId},
                {"friendshipStatus", friendshipStatus},
                {"friendshipSource", friendshipSource},
                {"lastModificationDate", lastModificationDate}};
    }
};

struct GetFriendsBody : NoFields {};

struct GetFriendsResponse {
    // Kept on disk per user with a span of two minutes.
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(2)};

    std::vector<FriendEntry> list{};

    // The list travels under the name "collectionData", not under its member name.
    FieldTable Fields() { return {{"collectionData", list}}; }
};

/// The player's friends, and the requests that are pending in both directions.
using GetFriendsRequest = Get<"friends", GetFriendsBody, GetFriendsResponse>;

}  // namespace OvrinNet::WebServices
