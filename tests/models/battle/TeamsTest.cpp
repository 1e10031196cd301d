/*
 * Checks the player's team and the synergy groups inside it. A team keeps one list of its members
 * and moves them between unspawned, active and defeated lists, where the return values tell
 * whether anything changed. A synergy group joins characters whose records name each other as
 * partners and judges whether it can still act. The two meet when a team takes in or drops a
 * group.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/InflictEffect.h"
#include "data/TauntEffect.h"
#include "models/battle/teams/PlayerTeamModel.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "tests/models/kit/SmallBattle.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PlayerTeamTest : public testing::Test {
protected:
    // C stays outside, so that tests can insert it as a newcomer.
    PlayerTeamTest() {
        Team.Add(A);
        Team.Add(B);
    }

    SmallBattle Battle;
    BattleCharacterModel& A = Battle.AddHero("a");
    BattleCharacterModel& B = Battle.AddHero("b");
    BattleCharacterModel& C = Battle.AddHero("c");
    PlayerTeamModel Team;
};

TEST_F(PlayerTeamTest, MovesItsMembersFromListToList) {
    EXPECT_FALSE(Team.Add(A));
    EXPECT_TRUE(Team.InsertAt(0, C));
    EXPECT_THAT(Team.All(), ElementsAre(&C, &A, &B));
    // The place given to InsertAt counts in the list of all members; the unspawned list keeps the
    // order of joining.
    EXPECT_THAT(Team.Unspawned(), ElementsAre(&A, &B, &C));

    // Spawned in an order unlike that of the team, to show that the active list goes by spawning.
    // A revived member joins at its end instead of taking its old place.
    for (BattleCharacterModel* const member : {&B, &A, &C})
        EXPECT_TRUE(Team.Spawn(*member));
    EXPECT_FALSE(Team.Spawn(A));
    EXPECT_TRUE(Team.Defeat(B));
    EXPECT_THAT(Team.Active(), ElementsAre(&A, &C));
    EXPECT_TRUE(Team.Revive(B));
    EXPECT_THAT(Team.Active(), ElementsAre(&A, &C, &B));
    EXPECT_FALSE(Team.Revive(B));
}

TEST_F(PlayerTeamTest, TakesTheChargeOfWhoeverIsDefeated) {
    A.Special().Gain(5);
    // A was never spawned, so there is nobody to move and the answer is false, yet the charge is
    // lost all the same.
    EXPECT_FALSE(Team.Defeat(A));
    EXPECT_TRUE(A.Special().IsEmpty());
}

TEST_F(PlayerTeamTest, GivesThePlaceOfSomebodyToAnother) {
    Team.Spawn(A);
    EXPECT_TRUE(Team.AddTransforming(A));
    EXPECT_FALSE(Team.AddTransforming(A));
    // Remove returns the place in the full list so that a replacement can take it, and nothing if
    // the character isn't a member. C takes over place 0 but still has to spawn, so nobody is
    // active.
    const auto place = Team.Remove(A);
    ASSERT_EQ(place, 0);
    Team.InsertAt(*place, C);
    EXPECT_THAT(Team.All(), ElementsAre(&C, &B));
    EXPECT_THAT(Team.Active(), IsEmpty());
    // Leaving the team doesn't end a transformation; only Clear drops it here.
    EXPECT_THAT(Team.Transforming(), ElementsAre(&A));
    EXPECT_EQ(Team.Remove(A), std::nullopt);
    // The team has two members, so place 5 lies beyond its end.
    EXPECT_THROW(Team.InsertAt(5, A), ArgumentOutOfRangeException);
    Team.Clear();
    EXPECT_THAT(Team.Transforming(), IsEmpty());
}

// Each of the three stands in a different list when removed: A unspawned, B active and C defeated.
TEST_F(PlayerTeamTest, ForgetsWhomItRemovesWhereverTheyStood) {
    Team.Add(C);
    Team.Spawn(B);
    Team.Spawn(C);
    Team.Defeat(C);
    for (BattleCharacterModel* const member : {&A, &B, &C})
        Team.Remove(*member);
    EXPECT_THAT(Team.Unspawned(), IsEmpty());
    EXPECT_THAT(Team.Active(), IsEmpty());
    EXPECT_THAT(Team.Defeated(), IsEmpty());
}

TEST_F(PlayerTeamTest, LooksForEffectsAmongTheLiving) {
    Team.Spawn(A);
    Team.Spawn(B);
    Team.Add(C);
    // C comes first but isn't spawned. A is emptied of health without being defeated, so it is
    // still in the active list. Searches for effects have to skip both and reach B.
    for (BattleCharacterModel* const member : {&C, &A, &B}) {
        Battle.Affect(*member, TauntEffect());
        Battle.Affect(*member, SmallBattle::WithTags<InflictEffect>({7}));
    }
    A.Health().Empty();
    EXPECT_EQ(Team.GetActiveCharacterWithEffect<TauntEffect>(), &B);
    EXPECT_EQ(Team.GetFirstActiveCharacterAfflictedWithTag(7), &B);
    EXPECT_EQ(Team.GetFirstActiveCharacterAfflictedWithTag(8), nullptr);
    // The search by color doesn't look at health, so A is still found.
    EXPECT_THAT(Team.GetActiveCharactersOfType(ColorType::Red), ElementsAre(&A, &B));
}

class SynergyGroupTest : public testing::Test {
protected:
    /// A character who has unlocked its abilities with the partners.
    BattleCharacterModel& AddCharged(const std::string& uid, OrderedDictionary<std::string, int> partners) {
        // The record is filled before the hero is added, since the hero is built on it. Charging
        // the character at once makes it ready for a group.
        CharacterData& record = Battle.RecordOf(uid);
        for (const auto& [partner, level] : partners) {
            Battle.Design.Database.Add<AbilityData>(uid + " with " + partner);
            record.CharacterSynergyAbilities.Set(partner, DataReference(uid + " with " + partner));
        }
        BattleCharacterModel& character = Battle.AddHero(uid, std::move(partners));
        character.Special().Fill();
        return character;
    }

    static std::vector<std::string> AbilitiesOf(const IBattleCharacterModel& member,
                                                const SynergyGroupModel& group) {
        std::vector<std::string> abilities;
        for (const auto& [ability, level] : group.GetSynergyAbilities(member))
            abilities.push_back(*ability->Uid + " " + std::to_string(level));
        return abilities;
    }

    SmallBattle Battle;
    // The links are uneven on purpose: B also names X, who doesn't exist here, C names A without
    // being named back, and Z names nobody.
    BattleCharacterModel& A = AddCharged("A", {{"B", 1}});
    BattleCharacterModel& B = AddCharged("B", {{"A", 1}, {"X", 1}});
    BattleCharacterModel& C = AddCharged("C", {{"A", 2}});
    BattleCharacterModel& Z = AddCharged("Z", {});
};

TEST_F(SynergyGroupTest, GrowsAndShrinksWithItsMembers) {
    SynergyGroupModel group(0, {&A, &B});
    EXPECT_EQ(group.Anchor, &A);
    // C's own link to A is enough, although A's record has none to C.
    EXPECT_TRUE(group.CanCharacterBeLinked(C));
    EXPECT_FALSE(group.CanCharacterBeLinked(Z));

    group.AddMember(C);
    // A gains nothing from C's joining. An ability belongs to the member whose record names the
    // partner.
    EXPECT_THAT(AbilitiesOf(A, group), ElementsAre("A with B 1"));
    EXPECT_THAT(AbilitiesOf(B, group), ElementsAre("B with A 1"));
    EXPECT_THAT(AbilitiesOf(C, group), ElementsAre("C with A 2"));
    EXPECT_TRUE(group.IsGroupValid({}));

    B.Health().Empty();
    const std::vector<IBattleCharacterModel*> fallen{&B};
    // The fallen B spoils the group as long as it is a member. Once removed, it no longer matters
    // that it is on the list of the fallen.
    EXPECT_FALSE(group.IsGroupValid(fallen));
    group.RemoveMember(B);
    EXPECT_TRUE(group.IsGroupValid(fallen));
    EXPECT_THAT(group.Members(), ElementsAre(&A, &C));
    // With B gone A has no ability left, but C still has one with A, and that keeps the group
    // valid.
    EXPECT_THAT(AbilitiesOf(A, group), IsEmpty());
    EXPECT_THAT(AbilitiesOf(C, group), ElementsAre("C with A 2"));

    group.RemoveMember(A);
    // The next member becomes the anchor. Alone it has no partner, so the group can't be valid.
    EXPECT_EQ(group.Anchor, &C);
    EXPECT_FALSE(group.IsGroupValid({}));
}

TEST_F(SynergyGroupTest, NeedsEachMemberReadyAndLinked) {
    const SynergyGroupModel group(0, {&A, &B});
    // One point short of full charge is enough to make the whole group invalid.
    B.Special().Remove(1);
    EXPECT_FALSE(group.IsGroupValid({}));
    B.Special().Fill();
    A.SetIsUnlinked(true);
    EXPECT_FALSE(group.IsGroupValid({}));
    A.SetIsUnlinked(false);
    EXPECT_TRUE(group.IsGroupValid({}));
    // A and B would do by themselves, but Z has no link to either, and one such member spoils the
    // group. A group without members can't even be made, as it would have no anchor.
    EXPECT_FALSE(SynergyGroupModel(1, {&A, &B, &Z}).IsGroupValid({}));
    EXPECT_THROW(SynergyGroupModel(1, {}), ArgumentOutOfRangeException);
}

TEST_F(SynergyGroupTest, FreesItsMembersWhenTheTeamDropsIt) {
    PlayerTeamModel team;
    const auto group = std::make_shared<SynergyGroupModel>(0, std::vector<IBattleCharacterModel*>{&A, &B});
    A.SetIsInSynergyGroup(true);
    team.AddSynergyGroup(group);
    // Adding the same group again has no effect, as the single removal below leaves no group
    // behind.
    team.AddSynergyGroup(group);
    EXPECT_EQ(team.GetSynergyGroupWith(B), group);
    EXPECT_EQ(team.GetSynergyGroupWith(C), nullptr);

    team.RemoveSynergyGroup(*group);
    // Dropping the group also clears the mark on its members, which was set by hand above.
    EXPECT_FALSE(A.IsInSynergyGroup());
    EXPECT_THAT(team.SynergyGroups(), IsEmpty());
}

}  // namespace
}  // namespace Havrel
