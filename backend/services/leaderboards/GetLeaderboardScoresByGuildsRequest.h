#pragma once

#include "backend/services/leaderboards/LeaderboardScore.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct LeaderboardScoresByGuildIds {
    std::int64_t guildId = 0;
    std::vector<LeaderboardScore> leaderboardScores{};

    FieldTable Fields() {
        return {{"collectionWebResourceId", guildId}, {"leaderBoardScores", leaderboardScores}};
    }
};

struct LeaderboardScoresByGuildIdsBody {
    static constexpr int GuildLimit = 100;
    static constexpr int LeaderboardIdLimit = 3;

    std::vector<std::int64_t> guildIds{};
    std::vector<std::int64_t> leaderboardIds{};

    FieldTable Fields() { return {{"guildIds", guildIds}, {"leaderboardIds", leaderboardIds}}; }
};

struct LeaderboardScoresByGuildIdsResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(5)};

    std::vector<LeaderboardScoresByGuildIds> leaderboardScoresByGuildIds{};

    FieldTable Fields() { return {{"collectionData", leaderboardScoresByGuildIds}}; }
};

/// The scores of some guilds.
using GetLeaderboardScoresByGuildsRequest =
    Get<"leaderboardScoresByGuildIds", LeaderboardScoresByGuildIdsBody, LeaderboardScoresByGuildIdsResponse>;

}  // namespace OvrinNet::WebServices
