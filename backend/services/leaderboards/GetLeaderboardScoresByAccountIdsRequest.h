#pragma once

#include "backend/services/leaderboards/LeaderboardScore.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct LeaderboardScoresByAccountIds {
    std::int64_t accountId = 0;
    std::vector<LeaderboardScore> leaderboardScores{};

    FieldTable Fields() {
        return {{"collectionWebResourceId", accountId}, {"leaderBoardScores", leaderboardScores}};
    }
};

struct LeaderboardScoresByAccountIdsBody {
    static constexpr int AccountIdLimit = 100;
    static constexpr int LeaderboardIdLimit = 3;

    std::vector<std::int64_t> accountIds{};
    std::vector<std::int64_t> leaderboardIds{};

    FieldTable Fields() { return {{"accountIds", accountIds}, {"leaderboardIds", leaderboardIds}}; }
};

struct LeaderboardScoresByAccountIdsResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(5)};

    std::vector<LeaderboardScoresByAccountIds> leaderboardScoresByAccountIds{};

    FieldTable Fields() { return {{"collectionData", leaderboardScoresByAccountIds}}; }
};

/// The scores of some players. The cache answers for any of those last asked about.
using GetLeaderboardScoresByAccountIdsRequest =
    Get<"leaderboardScoresByAccountIds", LeaderboardScoresByAccountIdsBody,
        LeaderboardScoresByAccountIdsResponse>;

}  // namespace OvrinNet::WebServices
