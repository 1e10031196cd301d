#pragma once

#include "backend/services/leaderboards/RangedLeaderboardScore.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct LeaderboardRankAndScoreBody {
    std::int64_t leaderboardId = 0;
    std::int64_t entityId = 0;
    std::int64_t rangeSize = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId}, {"entityId", entityId}, {"rangeSize", rangeSize}};
    }
};

struct LeaderboardRankAndScoreResponse {
    enum class FailureReasonCode { None, EntityNotPresent };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<RangedLeaderboardScore> scores{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"rangedLeaderboardScores", scores}};
    }
};

/// One entry with as many neighbours above as below.
using GetLeaderboardRankAndScoreRange =
    Get<"leaderboardRankAndScoreRange", LeaderboardRankAndScoreBody, LeaderboardRankAndScoreResponse>;

}  // namespace OvrinNet::WebServices
