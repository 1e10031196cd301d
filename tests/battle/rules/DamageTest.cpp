/*
 * Checks how hits come out: how much they take, which random draws they use, and who is struck or
 * defeated. Each test describes a small design in JSON, has an Arena start a battle from it, acts
 * on that battle and compares the models with fixed figures. State carries over from one action to
 * the next within a test, so the expected values hold only in the order given.
 */
#include <gmock/gmock.h>

#include "battle/rules/turns/EnemyTurn.h"
#include "battle/rules/turns/TileFiring.h"
#include "data/BattleReportPayload.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

using namespace testing;

struct Hits final : IBattleListener {
    void On(const BattleFact&) override {}
    void Begin(const BattleScope& scope) override {
        const auto* const hit = std::get_if<Scopes::Hit>(&scope);
        // A miss leaves no trace in Seen, whereas a dodge does, naming the target instead of the
        // attacker.
        if (!hit || hit->Attack.HasAttackMissed) return;
        const DamageInfo& attack = hit->Attack;
        Seen += attack.HasAttackDodged ? "dodged by " + attack.Target->Uid()
                                       : attack.Attacker->Uid() + " " + std::to_string(attack.Damage);
        Seen.append(attack.IsAttackCritical ? " critical" : "")
            .append(attack.HasDamageBlocked ? " blocked" : "") += ";";
    }

    std::string Seen;
};

// Both generators come in by value, so counting does not advance the battle's own. The value that
// now gives next is sought in the sequence from start: after 8 draws it is the ninth, so eight
// others are passed over and 8 is returned. A search without success stops at 1000.
int DrawsSince(Random start, Random now) {
    const int next = now.Next();
    int draws = 0;
    while (start.Next() != next && draws < 1000)
        ++draws;
    return draws;
}

TEST(Damage, ComesOutAsWorkedByHandDrawForDraw) {
    Arena arena(R"json({
      "Patterns": { "lucky": { "$like": "fighter", "$accuracy": 90, "$dodge": 10, "$luck": 25 } },
      "CharacterData": [
        { "$like": "lucky", "uid": "A" }, { "$like": "lucky", "uid": "B", "$color": "Blue", "$attack": 80 },
        { "$like": "lucky", "uid": "C", "$attack": 60 }, { "$like": "lucky", "uid": "Y", "$color": "Blue", "$attack": 90 },
        { "$like": "lucky", "uid": "X", "$color": "Green", "$attack": 120, "$armor": 100 }],
      "AbilityData": [{ "$like": "once", "uid": "blast", "parameters": { "AbilityPower": "200" }, "$effects": [
        { "$t": "DamageEffect", "targetGraph": "@opponents",
          "formula": "=Attack*AbilityPower/100*Critical*ColorDamageMultiplier*(1-BlockAmountPercentage)" }] }],
      "BattleData": [{ "$like": "battle", "uid": "two", "phasesData": [{ "enemies": [
        { "$like": "at", "$who": "X", "$column": 1 }, { "$like": "at", "$who": "Y", "$column": 4 }] }] }] })json");
    Hits hits;
    arena.Start("two", {"A", "B", "C"}).AddListener(hits);
    Rules::BattleState& battle = arena.State();
    IEnemyModel& x = arena.Enemy();
    // Seeding after Start leaves out whatever was drawn before it; the totals below count from
    // here.
    battle.Random() = Random(2024);

    const TilePtr red =
        battle.Generator->GenerateNewTileFrom(*battle.Board.TileGrid[{0, 0}], ColorType::Red, TileType::Base);
    const auto fire = [&] { Rules::FireTile(battle, red, {&x}); };
    const struct {
        std::function<void()> Step;
        std::string Hits;
        int Draws;
        int Health;
        double Charge;
    } steps[] = {
        {fire, "A 252 critical;", 8, 848, 3.52},
        {fire, "B 126 critical blocked;", 16, 722, 5.78},
        {fire, "dodged by X;", 23, 722, 6.78},
        {[&] { Rules::ExecuteEnemyBasicAttack(battle, x, arena.Hero()); }, "dodged by A;", 25, 722, 6.78},
        {[&] {
             // Checked inside the step because the charge is 3.5 only once the four steps before
             // have run. The cast then takes 722 - 422 = 300 from X, so the 100 falls on Y.
             EXPECT_EQ(arena.Hero().Special().Current(), 3.5);
             arena.Cast(arena.Hero(), "blast");
         },
         "A 300;A 100;", 36, 422, 10},
    };
    // Seen is emptied after each step, so Hits lists that step alone, while Draws, Health and
    // Charge run on: the second tile uses 16 - 8 = 8 draws and takes X from 848 to 722.
    for (const auto& each : steps) {
        each.Step();
        EXPECT_EQ(std::exchange(hits.Seen, ""), each.Hits);
        EXPECT_EQ(DrawsSince(Random(2024), battle.Random()), each.Draws) << each.Hits;
        EXPECT_EQ(x.Health().Current(), each.Health) << each.Hits;
        EXPECT_NEAR(x.Special().Current(), each.Charge, 1e-6) << each.Hits;
    }
}

TEST(Damage, ASeriesThatEndsInAMissStillDefeatsWhomItEmptied) {
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "blind", "$accuracy": 0 }],
      "BattleData": [{ "$like": "against", "uid": "blind-duel", "$who": "blind" }],
      "AbilityData": [{ "$like": "once", "uid": "series", "$effects": [
        { "$like": "hit", "$n": 600 }, { "$like": "hit", "$n": 600, "usePreviousEffectsTargets": true },
        { "$like": "hit", "$n": 600, "usePreviousEffectsTargets": true, "canMiss": true }] }] })");
    arena.Start("blind-duel");
    // Only the third hit asks for canMiss, and an accuracy of 0 makes it miss. The defeat comes
    // from the 1200 of the first two and must be settled all the same.
    arena.Cast(arena.Enemy(), "series");
    EXPECT_EQ(arena.IsWon(), false);
    EXPECT_EQ(arena.Model().PlayerTeam.Defeated().size(), 1);
}

TEST(Damage, EquipmentTakesTheHitsUntilItBreaks) {
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "shield", "$health": 150, "isEquipment": true }],
      "BattleData": [{ "$like": "battle", "uid": "shielded", "phasesData": [{ "enemies": [
        { "$like": "at", "$who": "foe", "equipmentCharacterRef": "@shield" }] }] }],
      "AbilityData": [{ "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 100 }] }] })");
    arena.Start("shielded");
    // The shield has 150 health and a jab deals 100: the first leaves it 50, the second breaks it
    // and the excess 50 is lost, and only the third takes the foe from 1000 to 900.
    for (const auto& [hasShield, health] : {std::pair(true, 1000), {false, 1000}, {false, 900}}) {
        arena.Cast(arena.Hero(), "jab");
        EXPECT_EQ(arena.Enemy().Equipment != nullptr, hasShield);
        EXPECT_EQ(arena.Enemy().Health().Current(), health);
    }
}

TEST(Damage, TilesFollowTauntAndAvoidStealth) {
    Arena arena(R"({
      "BattleData": [{ "$like": "battle", "uid": "two", "phasesData": [{ "phaseType": "Static", "enemies": [
        { "$like": "at", "$who": "foe", "$column": 0 }, { "$like": "at", "$who": "foe", "$column": 4, "$row": 2 }] }] }],
      "AbilityData": [{ "$like": "lasting", "uid": "hide", "$effects": [{ "$t": "StealthEffect", "targetGraph": "@self" }] },
                      { "$like": "lasting", "uid": "taunt", "$effects": [{ "$t": "TauntEffect", "targetGraph": "@self" }] }] })");
    arena.Start("two");
    const auto targetOf = [&](int column) {
        return Rules::TryFindActiveTargetEnemy(arena.State(), *arena.Battle().Grid()[{column, 0}]).Enemy;
    };
    IEnemyModel &left = arena.Enemy(0), &right = arena.Enemy(1);
    EXPECT_EQ(targetOf(0), &left);
    EXPECT_EQ(targetOf(6), nullptr);
    // Of the two lookups so far only the one that found nobody counts as blank, so a lookup writes
    // to the report.
    EXPECT_EQ(arena.State().Report().NbBlankMatches, 1);

    arena.Cast(left, "hide");
    EXPECT_EQ(targetOf(0), &right);
    // Once both are hidden, stealth turns nothing away and the tile goes by position again.
    arena.Cast(right, "hide");
    EXPECT_EQ(targetOf(0), &left);
    arena.Cast(right, "taunt");
    EXPECT_EQ(targetOf(0), &right);
    // A taunt outweighs position but does not lend an empty column a target.
    EXPECT_EQ(targetOf(6), nullptr);
}

}  // namespace
}  // namespace Havrel
