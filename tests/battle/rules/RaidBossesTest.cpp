/*
 * Fights a raid of two tiers against a boss of two parts, to check how damage is booked per tier
 * and who stands on the field under different behaviours. RaidOf builds the design around a given
 * behaviour, Arena plays it, and ActiveUids turns the enemies present into names that can be
 * compared.
 */
#include <gmock/gmock.h>

#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

using namespace testing;

// The figures hang together: a blow of 3500 is less than the health of either part, and the head's
// threshold of 2 matches the two turns that a test passes before expecting its call. The behaviour
// completes a reference, so common becomes &raids:common.
std::string RaidOf(std::string_view behaviour) {
    return R"({
      "AbilityData": [
        { "$like": "once", "uid": "blow", "$effects": [{ "$like": "hit", "$n": 3500 }] },
        { "$like": "once", "uid": "call", "$effects": [{ "$t": "SpawnCharacterEffect", "spawnCharacterInfoDatas": [{ "character": "@foe",
          "levelFormula": "=1", "gearTierFormula": "=1", "powerMoveAbilityLevelFormula": "=1", "passiveAbilityLevelFormula": "=1" }] }] }],
      "RaidBossPartData": [
        { "$like": "part", "uid": "head", "$column": 1, "$health": 6000, "patterns": [{ "turnThreshold": 2, "abilitiesToCast": ["@call"] }] },
        { "$like": "part", "uid": "tail", "$column": 5, "$health": 9000 }],
      "GuildRaidBossProgressionData": [{ "uid": "raid", "tiers": [{ "raidBossData": "@boss", "preBattleData": {} }, { "raidBossData": "@boss", "preBattleData": {} }] }],
      "RaidBossData": [{ "$like": "somebody", "uid": "boss", "livingWorldSprite": "&x:x",
        "parts": ["@head", "@tail"], "raidbossBehaviourData": "&raids:)" +
           std::string(behaviour) + R"(" }] })";
}

std::vector<std::string> ActiveUids(Arena& arena) {
    std::vector<std::string> uids;
    for (auto* const enemy : arena.Model().EnemyTeam.Active()) {
        const auto* const part = Rules::AsRaidBossPart(*enemy);
        uids.push_back(!part ? enemy->Uid() : part->IsMainPart() ? "head" : "tail");
    }
    return uids;
}

TEST(RaidBosses, EachTierFoughtHasOneEntryOfDamage) {
    Arena arena(RaidOf("common"));
    for (const int healthLeft : {1200, 0}) {
        arena.Prepare(arena.Setup("raid", {"hero"}, healthLeft)).Start();
        if (healthLeft > 0) arena.Cast(arena.Hero(), "blow");
        // With 1200 left the blow ends the first tier, and only 1200 of its 3500 is booked. With 0
        // left no blow is cast, so a passed turn may be needed to reach the second tier, and the
        // first still has its entry, of 0.
        if (arena.Model().CurrentPhaseIndex() == 0) arena.PassTurn();
        ASSERT_EQ(arena.Model().CurrentPhaseIndex(), 1);
        arena.Cast(arena.Hero(), "blow");
        arena.Battle().Decide(false);
        EXPECT_THAT(arena.Model().DamagePerRaidBossTier, ElementsAre(Pair(0, healthLeft), Pair(1, 3500)));
    }
}

TEST(RaidBosses, BehavioursDifferInWhoStandsOnTheField) {
    const struct {
        const char* Behaviour;
        std::vector<std::string> AtFirst;
        std::vector<std::string> AfterThePattern;
    } cases[] = {
        {"morvokh", {"head"}, {"head", "foe"}},
        {"morvokh-clones", {"head", "tail"}, {"head", "tail"}},
        {"drumaxis", {"head", "tail"}, {"foe"}},
    };
    for (const auto& each : cases) {
        Arena arena(RaidOf(each.Behaviour));
        arena.Prepare(arena.Setup("raid", {"hero"}, 6000)).Start();
        EXPECT_EQ(ActiveUids(arena), each.AtFirst) << each.Behaviour;
        arena.PassTurn();
        arena.PassTurn();
        EXPECT_EQ(ActiveUids(arena), each.AfterThePattern) << each.Behaviour;

        // Those that have withdrawn come back when the minion falls.
        arena.Cast(arena.Hero(), "blow");
        // Where no minion has come, as with morvokh-clones, the blow meets a part and takes 3500
        // of at least 6000, so nobody falls and the phase stays at 0.
        EXPECT_EQ(ActiveUids(arena), each.AtFirst) << each.Behaviour;
        EXPECT_EQ(arena.Model().CurrentPhaseIndex(), 0);
    }
}

}  // namespace
}  // namespace Havrel
