/*
 * Tests how a stronghold's model answers from design data and the player's state: unlocking, tech
 * slots, tier benefits, production, browsing and defence. The fixture puts the stronghold "keep"
 * and one production tier into the design. A test then adds its own data or state, calls Start,
 * and asks Strongholds for the model. Some tests go on changing the state or the tier after Start,
 * and the model's next answer follows the change. The announcement test builds its own roster
 * instead, because it needs a fresh one for each run.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <vector>

#include "core/errors/Errors.h"
#include "data/DataReference.h"
#include "data/EquipmentBenefit.h"
#include "data/MinionsBenefit.h"
#include "data/StrongholdData.h"
#include "data/StrongholdResourceGenerationTierInfo.h"
#include "data/StrongholdShardResource.h"
#include "data/StrongholdTierUpBenefitsData.h"
#include "data/TechItemResource.h"
#include "data/time/TimeUtil.h"
#include "engine/application/Platform.h"
#include "engine/loop/FrameLoop.h"
#include "models/strongholds/StrongholdDefenseTeamManagementModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/Make.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

class StrongholdModelTest : public testing::Test, protected SmallPlayer {
protected:
    // Data and Production are members with initializers, so they already exist when this body
    // runs, although they are declared below it.
    StrongholdModelTest() {
        AddItem<TechItemResource>("chip");
        AddItem<TechItemResource>("coil");
        Database.Add<StrongholdShardResource>("shard").Stronghold = DataReference("keep");
        // The list shares the tier with Production instead of copying it, so the values set below,
        // and those a test sets later, reach the model.
        Pvp.StrongholdResourceGenerationInfos.emplace().push_back(Production);
        Production->ProductionDuration = 60;
        Production->TotalGeneratedResourceAmount = 350;
    }

    StrongholdData& Data = AddStronghold("keep", {"chip", "coil"});
    const std::shared_ptr<StrongholdResourceGenerationTierInfo> Production =
        std::make_shared<StrongholdResourceGenerationTierInfo>();
};

// Thirty shards are the threshold and 29 are not enough. The number given to ApplyStarRankUp is a
// rank and not the star rating: rank 4 gives a rating of 2, and rank 5 is already the maximum.
TEST_F(StrongholdModelTest, IsUnlockedWithTheShardsOfAllItsFirstStars) {
    Start();
    auto& keep = *Strongholds.GetStronghold("keep");
    keep.NbStrongholdShards = 29;
    EXPECT_FALSE(keep.IsUnlockable());
    keep.NbStrongholdShards = 30;
    EXPECT_TRUE(keep.IsUnlockable());
    EXPECT_FALSE(keep.CanStarRankUp());

    keep.ApplyStarRankUp(4);
    EXPECT_EQ(keep.StarRating(), 2) << "the first rank is its rarity";
    EXPECT_TRUE(keep.CanStarRankUp());
    keep.ApplyStarRankUp(5);
    EXPECT_TRUE(keep.AtMaxStarRating());
    EXPECT_FALSE(keep.CanStarRankUp());

    keep.ApplyLevelUp(2, 5);
    // Asking for a level as high as 9 does not throw, and a level may also cost nothing, as level
    // 4 does.
    EXPECT_EQ(keep.GetXpNeededForLevelFromCurrentXp(3), 15);
    EXPECT_EQ(keep.GetXpNeededForLevelFromCurrentXp(9), 45);
    EXPECT_EQ(keep.GetXpForLevel(4), 0);
}

// The cost is an output that is filled in even when the answer is false: 5 with the chip alone, 12
// once the coil is there too, so the coil adds 7. One slot that can be filled is not enough for
// the offer.
TEST_F(StrongholdModelTest, OffersToEquipAllFromTwoSlotsOn) {
    Unlock("keep");
    Held->Resources = {{"chip", 1}};
    Start();
    const auto& keep = *Strongholds.GetStronghold("keep");

    std::int64_t cost = 0;
    EXPECT_FALSE(keep.ReadyForEquipAll(Resources, cost));
    EXPECT_EQ(cost, 5);
    Resources.ChangeResourceCount("coil", 1);
    EXPECT_TRUE(keep.ReadyForEquipAll(Resources, cost));
    EXPECT_EQ(cost, 12);
    // Slots are counted from 0 here but from 1 in the message, so index 2, just past chip and
    // coil, is reported as slot 3.
    EXPECT_THAT([&] { keep.GetTechSlot(2); },
                testing::ThrowsMessage<Exception>(
                    "Missing data for tech slot 3 for keep. Or the view has more than six slots."));
}

// The benefits add up over the tiers: at tier 2 the equipment of the first entry still counts
// beside the minions of the second. The tier has no slots, and both asking for its generation cost
// and rising to tier 3 throw.
TEST_F(StrongholdModelTest, NeedsNoSlotsAtItsHighestTierAndKeepsTheBenefitsOfEarlierOnes) {
    auto& tiers = Database.Add<StrongholdTierUpBenefitsData>("benefits").TierBenefits;
    tiers = {Make<EquipmentBenefit>([](auto& benefit) { benefit.EquipmentNumber = 3; }),
             Make<MinionsBenefit>([](auto& benefit) { benefit.MinionNumber = 4; })};
    Data.TierBenefitsProgression = DataReference("benefits");
    Unlock("keep").TechTier = 2;
    Start();

    auto& keep = *Strongholds.GetStronghold("keep");
    EXPECT_TRUE(keep.GetTechSlots().empty());
    EXPECT_EQ(keep.Benefits().EquipmentNumber, 3);
    EXPECT_EQ(keep.Benefits().MinionNumber, 4);
    EXPECT_THROW(keep.StartGenerationCost(), IndexOutOfRangeException);
    EXPECT_THROW(keep.ApplyTechTierUp(3), IndexOutOfRangeException);
}

// The state says tier 9 while the design has benefits for one tier. The model must take what there
// is and not index past the end of the list.
TEST_F(StrongholdModelTest, KeepsWhatItHasAtATierThatTheDesignDoesNotHave) {
    Database.Add<StrongholdTierUpBenefitsData>("benefits").TierBenefits = {
        Make<EquipmentBenefit>([](auto& benefit) { benefit.EquipmentNumber = 3; })};
    Data.TierBenefitsProgression = DataReference("benefits");
    Unlock("keep").TechTier = 9;
    AddStronghold("tower");
    Unlock("tower").Level = 2;
    Start();

    EXPECT_EQ(Strongholds.GetStronghold("keep")->Benefits().EquipmentNumber, 3);
    EXPECT_EQ(Strongholds.GetStronghold("tower")->Level(), 2);
}

// The clock stands at 0 and production ends in 45 minutes, so 15 of its 60 minutes are over: 350 *
// 15 / 60 = 87.5, cut to 87. Speeding up yields the other 350 - 87 = 263 at a cost of 2 apiece,
// 526. Nothing can be collected yet, with a quarter produced and NextCollectRatio at a half.
TEST_F(StrongholdModelTest, ProducesEvenlyOverItsDuration) {
    const SimulatedDate clock(0);
    auto& state = Unlock("keep");
    state.ResourceGenerationEndTimestamp = 45 * TimeUtil::MinutesToMsLong;
    state.NextCollectRatio = 0.5f;
    Start();
    auto& keep = *Strongholds.GetStronghold("keep");

    EXPECT_EQ(keep.Production().GetAvailableResourceAmount(), 87);
    EXPECT_EQ(keep.Production().GetCollectableResourceAmount(), 0);
    EXPECT_EQ(keep.Production().GetSpeedUpResourceAmount(), 263);
    EXPECT_EQ(keep.Production().GetSpeedUpCost(), 526);

    EXPECT_FALSE(keep.Production().IsCollectable());
    // Moving the end to the present completes the production. What was stolen is then taken off
    // the total: 350 - 50 = 300.
    state.ResourceGenerationEndTimestamp = 0;
    state.ResourceStolenAmount = 50;
    EXPECT_TRUE(keep.Production().IsCollectable());
    EXPECT_EQ(keep.Production().GetCollectableResourceAmount(), 300);

    // A duration of zero has to count as finished, since a share of the time cannot be worked out
    // by dividing by it.
    Production->ProductionDuration = 0;
    EXPECT_EQ(keep.Production().GetFullAvailableResourceAmount(), 350);
}

// Production has just begun, with its end a full 60 minutes away. Measured against the next tier's
// 120 minutes, the same end would look half done and give away 175 of 350 at once, so the rise
// must leave the amount at 0.
TEST_F(StrongholdModelTest, GainsNothingAtOnceWhenItsTierRisesWhileItWorks) {
    const SimulatedDate clock(0);
    // This is a copy, so that the longer duration does not change the first tier as well.
    const auto next = std::make_shared<StrongholdResourceGenerationTierInfo>(*Production);
    next->ProductionDuration = 120;
    Pvp.StrongholdResourceGenerationInfos->push_back(next);
    Unlock("keep").ResourceGenerationEndTimestamp = 60 * TimeUtil::MinutesToMsLong;
    Start();
    auto& keep = *Strongholds.GetStronghold("keep");
    keep.ApplyTechTierUp(2);
    EXPECT_EQ(keep.Production().GetAvailableResourceAmount(), 0);
}

// Both runs share one folder, and that is how the second can know what the first announced. The
// stronghold stays in the cached list of unlockable ones both times; it just no longer counts as
// new.
TEST_F(StrongholdModelTest, IsAnnouncedAsUnlockableOnlyOnceOverAllRuns) {
    const TemporaryFolder folder;
    Platform platform;
    platform.PersistentDataFolder = folder.Path();
    Held->Resources = {{"shard", 30}};

    for (const std::size_t announced : {1, 0}) {
        // The loop is declared before the roster and so is destroyed after it, at the end of each
        // pass.
        const FrameLoop run(platform);
        StrongholdRosterModel roster(&Database);
        roster.InitStrongholdRosterModel();
        roster.GetElement("keep");
        roster.ApplyStateData(*Held);
        EXPECT_EQ(roster.NewlyUnlockableStrongholds().size(), announced);
        EXPECT_THAT(roster.GetCachedUnlockableStrongholds(), ElementsAre("keep"));
    }
}

// The flag tells whether locked strongholds are passed over. With false, browsing goes from the
// locked "keep" to the locked "den". With true and nothing unlocked, the search comes back to
// where it began; once "keep" has a star, it is found from "fort".
TEST_F(StrongholdModelTest, IsSkippedInBrowsingWhileItIsLocked) {
    AddStronghold("fort");
    AddStronghold("den");
    Start();
    for (const std::string& uid : Strongholds.StrongholdRosterModelRefs())
        Strongholds.GetElement(uid);
    Strongholds.SortStrongholds();

    EXPECT_EQ(Strongholds.GetPreviousStronghold("keep", false), "den");
    EXPECT_EQ(Strongholds.GetNextStronghold("fort", true), "fort") << "all are locked";
    Strongholds.GetElement("keep")->ApplyStarRankUp(2);
    EXPECT_EQ(Strongholds.GetNextStronghold("fort", true), "keep");
}

// Two stars make two places, so "c" is left out of the three saved defenders. A full team has -1
// as its first empty slot, and removing "b" opens index 1 without moving "a".
TEST_F(StrongholdModelTest, IsDefendedByOneCharacterForEachStar) {
    for (const char* uid : {"a", "b", "c"})
        AddHero(uid);
    Unlock("keep").StarRating = 2;
    Start();

    StrongholdDefenseTeamManagementModel defense(*Strongholds.GetStronghold("keep"), {}, {}, &Roster,
                                                 &Armory);
    defense.CreateTeamStateFromStrongholdDefenseState(
        std::vector{DataReference("a"), DataReference("b"), DataReference("c")});
    defense.UpdateCurrentTeamModels();
    EXPECT_EQ(defense.CurrentTeamCount(), 2);
    EXPECT_EQ(defense.FirstEmptySlot(), -1);
    defense.RemoveCharacterFromTeam("b");
    EXPECT_EQ(defense.FirstEmptySlot(), 1);
}

}  // namespace
}  // namespace Havrel
