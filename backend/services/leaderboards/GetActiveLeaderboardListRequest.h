#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ActiveLeaderboardListBody : NoFields {};

struct ActiveLeaderboardListResponse {
    std::vector<std::int64_t> leaderboardIds{};

    FieldTable Fields() { return {{"leaderboardIds", leaderboardIds}}; }
};

/// The leaderboards that are open.
using GetActiveLeaderboardListRequest =
    Get<"activeLeaderboardsList", ActiveLeaderboardListBody, ActiveLeaderboardListResponse>;

}  // namespace OvrinNet::WebServices
