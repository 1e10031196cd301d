#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct EntityLeaderboardScore {
    std::int64_t leaderboardId = 0;
    std::int64_t leaderboardScore = 0;
    std::int64_t leaderboardMaxScore = 0;
    std::int64_t leaderboardRank = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId},
                {"leaderboardScore", leaderboardScore},
                {"leaderboardMaxScore", leaderboardMaxScore},
                {"leaderboardRank", leaderboardRank}};
    }
};

struct LeaderboardScoresByEntityIds {
    std::int64_t entityId = 0;
    std::vector<EntityLeaderboardScore> leaderboardScores{};

    FieldTable Fields() {
        return {{"collectionWebResourceId", entityId}, {"leaderboardScores", leaderboardScores}};
    }
};

struct LeaderboardScoresByEntityIdsBody {
    static constexpr int EntityIdLimit = 100;
    static constexpr int LeaderboardIdLimit = 3;

    std::vector<std::int64_t> entityIds{};
    std::vector<std::int64_t> leaderboardIds{};

    FieldTable Fields() { return {{"entityIds", entityIds}, {"leaderboardIds", leaderboardIds}}; }
};

struct LeaderboardScoresByEntityIdsResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(5)};

    std::vector<LeaderboardScoresByEntityIds> leaderboardScoresByEntityIds{};

    FieldTable Fields() { return {{"collectionData", leaderboardScoresByEntityIds}}; }
};

/// The scores and ranks of anything that leaderboards list.
using GetLeaderboardScoresByEntityIdsRequest =
    Get<"leaderboardScoresByEntityIds", LeaderboardScoresByEntityIdsBody,
        LeaderboardScoresByEntityIdsResponse>;

}  // namespace OvrinNet::WebServices
