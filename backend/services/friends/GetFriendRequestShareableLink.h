#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct FriendRequestShareableLinkBody : NoFields {};

struct FriendRequestShareableLinkResponse {
    std::string dynamicLink{};

    FieldTable Fields() { return {{"dynamicLink", dynamicLink}}; }
};

/// The link with which others can ask to be the player's friend.
using GetFriendRequestShareableLink =
    Get<"friendRequestShareableLink", FriendRequestShareableLinkBody, FriendRequestShareableLinkResponse>;

}  // namespace OvrinNet::WebServices
