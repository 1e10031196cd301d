#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct TopGuildLeaderboardScore {
    std::int64_t guildId = 0;
    std::int64_t leaderboardScore = 0;
    int leaderboardRank = 0;

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"leaderboardScore", leaderboardScore},
                {"leaderboardRank", leaderboardRank}};
    }
};

struct TopGuildsLeaderboardBody {
    static constexpr int MinimumLeaderboardRank = 1;
    static constexpr int MaximumLeaderboardRank = 500;

    std::int64_t leaderboardId = 0;
    int minLeaderboardRank = 0;
    int maxLeaderboardRank = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId},
                {"minLeaderboardRank", minLeaderboardRank},
                {"maxLeaderboardRank", maxLeaderboardRank}};
    }
};

struct TopGuildsLeaderboardResponse {
    std::int64_t refreshRateInSeconds = 0;
    std::vector<TopGuildLeaderboardScore> topLeaderboardScores{};

    FieldTable Fields() {
        return {{"refreshRateInSeconds", refreshRateInSeconds},
                {"topLeaderboardScores", topLeaderboardScores}};
    }
};

/// The best guilds, from one rank to another.
using GetTopGuildsLeaderboardRequest =
    Get<"topGuildsLeaderboard", TopGuildsLeaderboardBody, TopGuildsLeaderboardResponse>;

}  // namespace OvrinNet::WebServices
