/*
 * Checks how an amount of points becomes a tier, a number of tiers to skip and a count of
 * claimable rewards. StandingWith builds the same season of four tiers each time, and a test
 * varies the amount, the endless tiers or the shared state.
 */
#include <cstdint>
#include <gtest/gtest.h>
#include <vector>

#include "data/BattlePassEventState.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "data/BattlePassTierStateType.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "models/battle-pass/BattlePassStanding.h"

namespace Havrel {
namespace {

// The points that count are amount - 500 + 20, so 730 gives 250. The tiers end at 100, 200, 350
// and 550, which puts 250 into tier 2 with 50 of 150. Only the first tier is free.
BattlePassStanding StandingWith(std::int64_t amount, std::vector<std::int64_t> endless = {}) {
    const auto season = std::make_shared<BattlePassEvent>();
    BattlePassObject& track = season->BasicBattlePass.emplace();
    for (const std::int64_t points : {100, 100, 150, 200})
        track.TierList.push_back({.IsFree = track.TierList.empty(), .PointsRequired = points});
    for (const std::int64_t points : endless)
        track.EndlessTierList.push_back({.PointsRequired = points});

    const auto state = std::make_shared<BattlePassEventState>();
    state->BasicBattlePass = std::make_shared<BattlePassState>();
    state->BasicBattlePass->InitialPoints = 500;
    state->BasicBattlePass->ExtraPoints = 20;
    return {season, state, amount};
}

// At 1080 there are 600 points, more than the 550 of all tiers: the progress stays in tier 3 and
// runs over, 250 of 200.
TEST(BattlePassStanding, PointsOfTheSeasonGiveTheTierAndThePriceOfASkip) {
    const struct {
        std::int64_t Amount;
        TierProgress Progress;
        int TiersToTheLast;
    } cases[] = {{579, {0, 99, 100}, 4},
                 {580, {1, 0, 100}, 3},
                 {730, {2, 50, 150}, 2},
                 {1029, {3, 199, 200}, 1},
                 {1080, {3, 250, 200}, 0}};
    for (const auto& [amount, progress, tiers] : cases) {
        EXPECT_EQ(StandingWith(amount).Progress(), progress) << amount;
        EXPECT_EQ(StandingWith(amount).TiersToSkip(3), tiers) << amount;
    }
}

TEST(BattlePassStanding, EndlessTiersRepeatAndCannotBeSkipped) {
    const BattlePassStanding standing = StandingWith(730, {300, 500});
    // Four tiers and 200 endless ones. These are 100 rounds of 300 + 500, so the last needs 550 +
    // 80,000 points.
    EXPECT_EQ(standing.TierCount(), 204);
    EXPECT_EQ(standing.PointsFor(203), 80'550);
    EXPECT_EQ(standing.TiersToSkip(4), 0);
}

TEST(BattlePassStanding, OnlyFreeTiersAreClaimableWithoutAPassAndOneWithoutAStateIsUnclaimed) {
    const BattlePassStanding standing = StandingWith(730);
    EXPECT_EQ(standing.GetTierClaimableCount(), 1);
    // The standing is const but shares its state, so this counts at once: both tiers reached with
    // 250 points become claimable.
    standing.State->IsPremiumBought = true;
    EXPECT_EQ(standing.GetTierClaimableCount(), 2);
    EXPECT_FALSE(standing.CanBuy(false));

    standing.State->BasicBattlePass->TierStates.push_back(std::make_shared<BattlePassTierState>());
    standing.State->BasicBattlePass->TierStates[0]->TierStateType = BattlePassTierStateType::Claimed;
    EXPECT_EQ(standing.GetTierClaimableCount(), 1);
}

}  // namespace

}  // namespace Havrel
