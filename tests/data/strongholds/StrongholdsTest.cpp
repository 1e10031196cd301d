/*
 * Checks what the player-versus-player config says about limits and prices, and how benefits add
 * up to the totals of a stronghold. Limits come from the lengths of the cost curves and prices
 * from their entries, so a missing curve is an error and not a zero. Benefits are applied to the
 * totals one after another, and a later one overwrites what it names.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/HeroAndVilainBenefits.h"
#include "data/MinionSkillBenefit.h"
#include "data/MinionsBenefit.h"
#include "data/MultiBenefits.h"
#include "data/PvpConfig.h"
#include "data/StrongholdPassiveLevelBenefit.h"
#include "data/StrongholdTierUpBenefits.h"
#include "data/characters/CostCurves.h"
#include "data/strongholds/StrongholdProgress.h"
#include "data/strongholds/TierBenefits.h"
#include "tests/data/kit/Curve.h"

namespace Havrel {
namespace {

TEST(StrongholdProgress, FollowsTheCurves) {
    PvpConfig config;
    EXPECT_THROW(MaxLevel(config), KeyNotFoundException);
    // A curve of steps between levels has one entry fewer than there are levels: 29 entries make
    // level 30 the highest, and two gear entries make tier 3. The shard curve has an entry for
    // each star, so seven entries mean seven stars.
    config.CostCurves = {{{CostCurveType::TrainXp, Curve(std::vector<std::int32_t>(29))},
                          {CostCurveType::EvolveShard, Curve(std::vector<std::int32_t>(7))},
                          {CostCurveType::GearSlot1Resource, Curve({10, 11})},
                          {CostCurveType::GearSlot3Resource, Curve({30, 31})}}};
    EXPECT_EQ(MaxLevel(config), 30);
    EXPECT_EQ(MaxStarRating(config), 7);
    EXPECT_EQ(MaxTechTier(config), 3);
    // One of the arguments counts slots from 0 and so picks GearSlot3Resource. The other reads the
    // entry at index 1, which is 31.
    EXPECT_EQ(GetEquipSoftCashCost(config, 2, 2), 31);
}

TEST(StrongholdProgress, StarsCostWhatLiesBetweenTheRatings) {
    PvpConfig config;
    // Returns the message of the exception, so that the different refusals can be told apart;
    // "none" means that nothing was thrown.
    const auto refusal = [&](int from, int to) -> std::string {
        try {
            GetStarRankUpSoftCashCost(config, from, to);
        } catch (const Exception& refused) {
            return refused.what();
        }
        return "none";
    };
    EXPECT_EQ(refusal(1, 2), "Missing curve for Evolve Cost");

    config.CostCurves = {{{CostCurveType::EvolveResource, Curve({1, 2, 4, 8, 16, 32, 64})}}};
    // Going from rating 1 to 4 adds the entries at indexes 1 to 3. The entry at index 0 is what
    // the first star costs and is left out.
    EXPECT_EQ(GetStarRankUpSoftCashCost(config, 1, 4), 2 + 4 + 8);
    EXPECT_EQ(GetStarRankUpSoftCashCost(config, 6, 7), 64);
    EXPECT_EQ(GetStarRankUpSoftCashCost(config, 2, 2), 0);
    // Both limits are checked on the target rating, as the start is a valid 1 in either case.
    EXPECT_EQ(refusal(1, 0), "Star rating is zero or below. The star rating needs to be between 1 and 7.");
    EXPECT_EQ(refusal(1, 8),
              "Star rating is higher than the amount of data in the curve. Either the star rating is above 7 "
              "or there isn't enough data.");
}

TEST(TierBenefits, OnlyReplaceWhatTheyName) {
    auto minions = std::make_shared<MinionsBenefit>();
    minions->MinionNumber = 4;
    auto extra = std::make_shared<HeroAndVilainBenefits>();
    extra->ExtraMinions = 2;
    extra->ExtraEquipments = 3;
    auto skill = std::make_shared<MinionSkillBenefit>();
    skill->PowerMoveLevel = 6;
    skill->PassiveLevel = 7;
    auto passive = std::make_shared<StrongholdPassiveLevelBenefit>();
    passive->Level = 8;
    MultiBenefits several;
    several.Benefits = {minions, extra, skill, passive};

    StrongholdTierUpBenefits totals = StartingBenefits();
    ApplyBenefit(totals, several);
    // The second application must replace the 4 by 5 and not add up to 9, and it must leave the
    // values of the other benefits alone.
    minions->MinionNumber = 5;
    ApplyBenefit(totals, *minions);
    EXPECT_EQ(totals.MinionNumber, 5);
    EXPECT_EQ(totals.ExtraMinions, 2);
    EXPECT_EQ(totals.ExtraEquipments, 3);
    EXPECT_EQ(totals.MinionPowerMoveLevel, 6);
    EXPECT_EQ(totals.MinionPassiveLevel, 7);
    EXPECT_EQ(totals.StrongholdPassiveLevel, 8);
    // None of the benefits names this one, so it still has its value from StartingBenefits.
    EXPECT_EQ(totals.EquipmentNumber, 1);
}

}  // namespace
}  // namespace Havrel
