/*
 * Checks the casual reward track: the tier a trophy count stands for, and the window of tiers
 * around the player with their state, progress and claim. The fixture's two leagues, listed from
 * the top down, give tiers at 0, 100, 250, 400 and 600 trophies, and one more for each further
 * 100. GetPvpLeagueTierAbsolute counts from 1, while TierIndex starts at 0.
 */
#include <gmock/gmock.h>

#include "data/PvpCasualState.h"
#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpTierLeagueData.h"
#include "models/pvp/PvpCasualTierInfo.h"
#include "models/pvp/PvpLadder.h"

namespace Havrel {
namespace {

using enum PvpCasualTierVisualState;

PvpLadder::League League(std::initializer_list<int> thresholds) {
    const auto league = std::make_shared<PvpLeagueData>();
    for (const int trophies : thresholds) {
        const auto tier = std::make_shared<PvpTierLeagueData>();
        tier->Uid = std::to_string(trophies);
        tier->NbMinTrophyRequirement = trophies;
        league->Tiers.push_back(tier);
    }
    return league;
}

struct CasualTrack : testing::Test {
    CasualTrack() {
        Config.CasualEndlessTrophyNumber = 100;
        Config.CasualTiersDisplayedBefore = 1;
        Config.CasualTiersDisplayedTotal = 4;
    }

    std::vector<PvpCasualTierInfo> Around(int trophies) const {
        return GetSurroundingTierInfos(trophies, Ladder, Config, Claims);
    }

    const PvpLadder::League Upper = League({400, 600});
    // Upper has to be declared before the ladder that takes it. The step of 100 stands here and in
    // Config, and the two must agree.
    const PvpLadder Ladder{{Upper, League({0, 100, 250})}, 100};
    PvpConfig Config;
    PvpCasualState Claims;
};

TEST_F(CasualTrack, TiersAreCountedThroughTheLeaguesAndOnWithoutEnd) {
    EXPECT_EQ(Ladder.GetPvpLeagueRank(*Upper), 2);
    // Negative trophies still stand on the first tier. 850 is two full steps above 600: 5 + 2 = 7.
    for (const auto& [trophies, tier] :
         {std::pair{-5, 1}, {99, 1}, {100, 2}, {399, 3}, {400, 4}, {600, 5}, {699, 5}, {850, 7}})
        EXPECT_EQ(Ladder.GetPvpLeagueTierAbsolute(trophies), tier) << trophies;
}

TEST_F(CasualTrack, TheWindowFollowsThePlayer) {
    using Node = std::tuple<int, int, PvpCasualTierVisualState>;
    // Windows run from the highest tier down. At 0 trophies no tier lies before the current one,
    // so one more above it keeps the window at four.
    const std::pair<int, std::vector<Node>> cases[] = {
        {0, {{3, 400, Invalid}, {2, 250, NotAvailable}, {1, 100, Next}, {0, 0, Current}}},
        {150, {{3, 400, Invalid}, {2, 250, Next}, {1, 100, Current}, {0, 0, Completed}}},
        {600, {{6, 800, Invalid}, {5, 700, Next}, {4, 600, Current}, {3, 400, Completed}}},
        {730, {{7, 900, Invalid}, {6, 800, Next}, {5, 700, Current}, {4, 600, Completed}}},
    };
    for (const auto& [trophies, expected] : cases) {
        std::vector<Node> window;
        for (const auto& tier : Around(trophies))
            window.emplace_back(tier.TierIndex, tier.TrophyRequirement, tier.VisualState);
        EXPECT_EQ(window, expected) << trophies;
    }
}

TEST_F(CasualTrack, ANodeKnowsItsPathItsLeagueAndItsClaim) {
    const auto early = Around(130);
    // On the way from 100 to 250, 130 trophies have made 30 of 150. At 90 the same node shows 90 -
    // 100 = -10: progress isn't cut off at zero.
    EXPECT_EQ(std::pair(early[1].RequiredTrophiesCurrent, early[1].RequiredTrophiesMax), std::pair(30, 150));
    EXPECT_EQ(early[0].NewLeague, Upper);
    EXPECT_EQ(Around(90)[1].RequiredTrophiesCurrent, -10);

    // Designed tiers go by their uids, endless ones by the index.
    Claims.ClaimedTierIndex = 5;
    // The window holds 7, 6, 5 and 4. Index 5 claims the endless tier 5, but not the designed tier
    // 4 below it, which waits for its uid.
    EXPECT_THAT(Around(730),
                testing::ElementsAre(testing::_, testing::Field(&PvpCasualTierInfo::RewardClaimed, false),
                                     testing::Field(&PvpCasualTierInfo::RewardClaimed, true),
                                     testing::Field(&PvpCasualTierInfo::RewardClaimed, false)));
    Claims.ClaimedNormalTierUids = {"600"};
    EXPECT_TRUE(Around(730).back().RewardClaimed);
}

TEST_F(CasualTrack, ADesignWithoutTiersHasNoTrack) {
    EXPECT_TRUE(GetSurroundingTierInfos(10, {{League({})}, 0}, Config, Claims).empty());
}

}  // namespace
}  // namespace Havrel
