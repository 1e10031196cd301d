#pragma once

#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// Somebody's present and best score on one leaderboard.
struct LeaderboardScore {
    std::int64_t leaderboardId = 0;
    std::int64_t leaderboardScore = 0;
    std::int64_t leaderboardMaxScore = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId},
                {"leaderboardScore", leaderboardScore},
                {"leaderboardMaxScore", leaderboardMaxScore}};
    }
};

}  // namespace OvrinNet::WebServices
