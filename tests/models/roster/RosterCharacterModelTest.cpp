/*
 * Checks how a roster character's model turns design data and player state into stats, gear slots
 * and ability levels. The fixture puts one hero into the design and wraps it, and each test builds
 * its models from that wrapper. Stats are computed anew when a state is applied, while the gear
 * answers also follow direct edits of the state object that the model hands out.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <vector>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/CharacterData.h"
#include "data/CharacterStatType.h"
#include "data/CharacterState.h"
#include "data/DataReference.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "tests/models/kit/SmallDesign.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using enum CharacterStatType;

class RosterCharacterModelTest : public testing::Test, protected SmallPlayer {
protected:
    // Must stay above Data: members are initialised in this order, and the wrapper is made from a
    // reference to this hero.
    CharacterData& Hero = SmallDesign::AddHero("hero");
    const std::shared_ptr<const ICharacterDataWrapper> Data =
        CharacterDataWrapper::CreateCharacterDataWrapper(Database, DataReference("hero"));
};

TEST_F(RosterCharacterModelTest, ComputesStatsAnewForANewStateAndScalesThemButNotItsPower) {
    RosterCharacterModel preview(Data, &Database);
    const int dressed = preview.GetComputedStat(Health);
    const int power = preview.GetPowerRating();
    preview.ApplyStateData(std::make_shared<CharacterState>());
    EXPECT_EQ(preview.GetComputedStat(Health), dressed - 50)
        << "it was shown with its first gear, 40 times 1.25";
    EXPECT_LT(preview.GetPowerRating(), power);
    EXPECT_GT(preview.GetComputedStat(Health, 4), dressed);

    // The guest shares the preview's state object, so differences can only come from the
    // multipliers. Defense has none here and stays as it is, and the power rating ignores them.
    const RosterCharacterModel guest(Data, preview.RemoteCharacterState(), &Database,
                                     {.Hp = 2, .Attack = 0.5});
    EXPECT_EQ(guest.GetComputedStat(Health), 2 * preview.GetComputedStat(Health));
    EXPECT_EQ(guest.GetComputedStat(BlueAttack), preview.GetComputedStat(BlueAttack) / 2);
    EXPECT_EQ(guest.GetComputedStat(Defense), preview.GetComputedStat(Defense));
    EXPECT_EQ(guest.GetPowerRating(), preview.GetPowerRating());

    using testing::Key;
    EXPECT_THAT(guest.SortedAttackPowers(),
                testing::ElementsAre(Key(RedAttack), Key(BlueAttack), Key(YellowAttack), Key(GreenAttack),
                                     Key(PurpleAttack)));
}

TEST_F(RosterCharacterModelTest, RefusesSlotsThatItsTierDoesNotHave) {
    const RosterCharacterModel hero(Data, &Database);
    EXPECT_TRUE(hero.IsReadyForNextGearTier());
    // Slots are indexed from zero but the message counts from one, so index 2 is reported as slot
    // 3.
    EXPECT_THAT([&] { hero.GetGearSlot(2); },
                testing::ThrowsMessage<Exception>(testing::StartsWith("Missing data for gear slot 3 for ")));
    EXPECT_THROW(hero.GetGearSlot(-1), Exception);

    // The model is const, yet the state it hands out can be changed. At this tier the six slots
    // exist but are null, so asking for an item yields nothing instead of throwing.
    hero.RemoteCharacterState()->GearTier = 3;
    EXPECT_THAT(std::vector(hero.GetGearSlots().begin(), hero.GetGearSlots().end()),
                testing::AllOf(testing::SizeIs(6), testing::Each(nullptr)));
    EXPECT_FALSE(hero.GetGearSlotItem(0));
    EXPECT_FALSE(hero.CanEquipGear(0, Resources));
    EXPECT_FALSE(hero.IsReadyForNextGearTier());
    // Starts at 1 so that the 0 below proves the cost is written even when the answer is no.
    std::int64_t cost = 1;
    EXPECT_FALSE(hero.ReadyForEquipAll(Resources, cost));
    EXPECT_EQ(cost, 0);
}

TEST_F(RosterCharacterModelTest, UpgradesThePassiveOneLevelLessThanThePowerMove) {
    // Three levels allow two upgrades. Both moves share this ability, so the passive's single
    // upgrade is a limit set by the model and not by the data.
    Database.Add<AbilityData>("ability").LevelDatas.assign(3, std::make_shared<AbilityLevelData>());
    Hero.PassiveAbility = Hero.PowerMoveAbility = DataReference("ability");
    RosterCharacterModel hero(Data, &Database);

    for (int attempt = 0; attempt < 5; ++attempt) {
        EXPECT_EQ(hero.UpgradePowerMoveAbility(), attempt < 2);
        EXPECT_EQ(hero.UpgradePassiveAbility(), attempt < 1);
    }
    EXPECT_FALSE(hero.GetNextPowerMoveAbilityData());
    // The third level can still be looked up for the passive, although upgrading to it is refused.
    EXPECT_TRUE(hero.GetNextPassiveAbilityData());
}

}  // namespace
}  // namespace Havrel
