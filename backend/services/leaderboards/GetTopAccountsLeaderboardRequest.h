#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct TopAccountLeaderboardScore {
    std::int64_t accountId = 0;
    std::int64_t leaderboardScore = 0;
    int leaderboardRank = 0;

    FieldTable Fields() {
        return {{"accountId", accountId},
                {"leaderboardScore", leaderboardScore},
                {"leaderboardRank", leaderboardRank}};
    }
};

struct TopAccountsLeaderboardBody {
    static constexpr int MinimumLeaderboardRank = 1;
    static constexpr int MaximumLeaderboardRank = 500;

    std::int64_t leaderboardId = 0;
    std::optional<bool> includeCheaters{};
    int minLeaderboardRank = 0;
    int maxLeaderboardRank = 0;

    FieldTable Fields() {
        return {{"leaderboardId", leaderboardId},
                {"includeCheaters", includeCheaters, Field::Optional},
                {"minLeaderboardRank", minLeaderboardRank},
                {"maxLeaderboardRank", maxLeaderboardRank}};
    }
};

struct TopAccountsLeaderboardResponse {
    std::int64_t refreshRateInSeconds = 0;
    std::vector<TopAccountLeaderboardScore> topLeaderboardScores{};

    FieldTable Fields() {
        return {{"refreshRateInSeconds", refreshRateInSeconds},
                {"topLeaderboardScores", topLeaderboardScores}};
    }
};

/// The best players, from one rank to another.
using GetTopAccountsLeaderboardRequest =
    Get<"topAccountsLeaderboard", TopAccountsLeaderboardBody, TopAccountsLeaderboardResponse>;

}  // namespace OvrinNet::WebServices
