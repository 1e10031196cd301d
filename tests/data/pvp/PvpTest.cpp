/*
 * Checks the arithmetic of league tiers, matchmaking refresh costs and season times. The functions
 * for costs and time left take no current time as an argument; a SimulatedDate supplies it, so it
 * has to exist before they are called.
 */
#include <gtest/gtest.h>

#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpSeasonData.h"
#include "data/PvpTierLeagueData.h"
#include "data/pvp/Matchmaking.h"
#include "data/pvp/PvpLeagues.h"
#include "data/pvp/PvpSeasons.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

// Makes one tier for each requirement, in the order given; the tests pass them in ascending order.
PvpLeagueData League(std::initializer_list<int> requirements) {
    PvpLeagueData league;
    for (const int requirement : requirements) {
        auto tier = std::make_shared<PvpTierLeagueData>();
        tier->NbMinTrophyRequirement = requirement;
        league.Tiers.push_back(tier);
    }
    return league;
}

TEST(PvpLeagues, ATierIsReachedWithExactlyItsTrophies) {
    const PvpLeagueData league = League({0, 100, 200});
    // Tier numbers start at 1. With 99 trophies only the first tier is reached, 100 is just enough
    // for the second, and 250 stays in the last.
    const std::pair<int, int> tiersByTrophies[] = {{0, 1}, {99, 1}, {100, 2}, {250, 3}};
    for (const auto& [trophies, tier] : tiersByTrophies)
        EXPECT_EQ(GetTierNumber(league, trophies), tier) << trophies;
    // 10 trophies are fewer than the first tier needs, and 0 stands for no tier.
    EXPECT_EQ(GetTierNumber(League({50}), 10), 0);
    EXPECT_EQ(GetLeagueLastTrophyRequirement(league), 200);
    EXPECT_EQ(GetLeagueLastTrophyRequirement(League({})), 0);
}

TEST(Matchmaking, RefreshesCostMoreUntilThePeriodIsOver) {
    constexpr std::int64_t first = 5000, period = 2 * 3600000;
    PvpConfig config;
    config.RefreshTimerInHours = 2;
    // The period is 7200000 ms long and starts at 5000, so this is its last millisecond.
    SimulatedDate clock(first + period - 1);
    // Has to come before the costs are filled in: without a list, a refresh is free.
    EXPECT_EQ(GetRefreshCasualMatchmakingCosts(config, 1, first), 0);

    config.MatchmakingRefreshCosts = {10, 20, 50};
    // The number of refreshes is the index into the costs, held at the last entry: 1 gives 20, and
    // 5 gives 50 like 2. With no refresh made the cost is 0, not the 10 at index 0.
    const std::pair<int, int> costs[] = {{0, 0}, {1, 20}, {2, 50}, {5, 50}};
    for (const auto& [refreshes, cost] : costs)
        EXPECT_EQ(GetRefreshCasualMatchmakingCosts(config, refreshes, first), cost) << refreshes;
    // The end itself no longer belongs to the period, so five refreshes cost nothing now.
    clock.Set(first + period);
    EXPECT_EQ(GetRefreshCasualMatchmakingCosts(config, 5, first), 0);
}

TEST(PvpSeasons, HaveNegativeTimeLeftOnceTheyAreOver) {
    PvpSeasonData season;
    season.SeasonStart = 1000;
    season.SeasonEnd = 5000;
    const SimulatedDate clock(7000);
    EXPECT_EQ(GetSeasonDuration(season), 4000);
    // 5000 - 7000 = -2000: the result isn't held at 0, so callers have to expect negative values.
    EXPECT_EQ(GetSeasonTimeLeft(season), -2000);
}

}  // namespace
}  // namespace Havrel
