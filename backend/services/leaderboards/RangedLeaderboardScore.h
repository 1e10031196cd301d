#pragma once

#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// One line of a leaderboard.
struct RangedLeaderboardScore {
    std::int64_t entityId = 0;
    std::int64_t score = 0;
    std::int64_t rank = 0;

    FieldTable Fields() {
        return {{"entityId", entityId}, {"leaderboardScore", score}, {"leaderboardRank", rank}};
    }
};

}  // namespace OvrinNet::WebServices
