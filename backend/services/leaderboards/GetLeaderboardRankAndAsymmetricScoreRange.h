#pragma once

#include "backend/services/leaderboards/RangedLeaderboardScore.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct LeaderboardRankAndAsymmetricScoreBody {
    std::int64_t leaderboardId = 0;
    std::int64_t entityId = 0;
    std::int64_t bottomRangeSize = 0;
    std::int64_t topRangeSize = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId},
                {"entityId", entityId},
                {"bottomRangeSize", bottomRangeSize},
                {"topRangeSize", topRangeSize}};
    }
};

struct LeaderboardRankAndAsymmetricScoreResponse {
    enum class FailureReasonCode { None, EntityNotPresent };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::vector<RangedLeaderboardScore> scores{};

    FieldTable Fields() {
        return {{"failureReasonCode", failureReasonCode}, {"rangedLeaderboardScores", scores}};
    }
};

/// One entry with so many neighbours below and so many above.
using GetLeaderboardRankAndAsymmetricScoreRange =
    Get<"leaderboardRankAndAsymmetricScoreRange", LeaderboardRankAndAsymmetricScoreBody,
        LeaderboardRankAndAsymmetricScoreResponse>;

}  // namespace OvrinNet::WebServices
