/*
 * Runs small abilities, written as JSON, in an Arena and reads their effect from the characters,
 * the board or the battle's state. An Arena is built from its data, started with a setup and a
 * list of heroes, and then driven by Cast and PassTurn, which leave their results ready to read.
 * Starting again gives fresh characters, which several loops depend on. Data or rules that go
 * wrong do not throw but end up in Complaints, so many tests also check that this list is empty or
 * holds just the expected message.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "data/BattleItemResource.h"
#include "data/BattleReportPayload.h"
#include "match3/GridController.h"
#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

using namespace testing;

/// Health, armour, charge, defence and the number of status effects.
std::string Describe(const IBattleCharacterModel& each) {
    return fmt::format("{} {} {:g} {} {}", each.Health().Current(), each.Armor().Current(),
                       each.Special().Current(), each.GetStat(CharacterStatType::Defense),
                       each.StatusEffectsModel().AllEffects().size());
}

TEST(Abilities, EachEffectDoesWhatItSays) {
    // The effects run in the order written. In the first case a hit of 300 is followed by healing
    // a third of the last damage, 100, which leaves 800 health.
    const struct {
        const char* Effects;
        // The caster's state. A hero that is hit gains a flat 0.5 charge: the forced "jab" costs
        // 100 health and leaves 900 with 0.5.
        const char* Hero;
        // In this column the charge comes to 1 per hit plus 0.01 per health lost. A hit of 80
        // against 50 armour takes 30 health and gives 1.3; with the armour ignored it takes 80,
        // gives 1.8 and leaves the armour whole. An amount of -500 or a division by zero does no
        // damage but still counts as a hit, so the charge is 1.
        const char* Enemy;
    } cases[] = {
        {R"({ "$like": "hit", "$n": 300 }, { "$t": "HealEffect", "targetGraph": "@opponents", "formula": "=effect.damage.last/3" })",
         "1000 0 0 25 0", "800 0 4 25 0"},
        {R"({ "$t": "AddArmorEffect", "targetGraph": "@opponents", "formula": "=50" }, { "$like": "hit", "$n": 80 })",
         "1000 0 0 25 0", "970 0 1.3 25 0"},
        {R"({ "$t": "AddArmorEffect", "targetGraph": "@opponents", "formula": "=50" }, { "$like": "hit", "$n": 80, "ignoreArmor": true })",
         "1000 0 0 25 0", "920 50 1.8 25 0"},
        {R"({ "$t": "AddArmorEffect", "targetGraph": "@self", "formula": "=50" }, { "$t": "RemoveArmorEffect", "targetGraph": "@self" })",
         "1000 0 0 25 0", "1000 0 0 25 0"},
        {R"({ "$t": "AddChargeEffect", "targetGraph": "@self", "formula": "=7" }, { "$t": "RemoveChargeEffect", "targetGraph": "@self", "formula": "=2" })",
         "1000 0 5 25 0", "1000 0 0 25 0"},
        {R"({ "$t": "BlockChargeEffect", "targetGraph": "@opponents" }, { "$t": "BlockHealingEffect", "targetGraph": "@opponents" },
            { "$like": "hit", "$n": 300 }, { "$t": "HealEffect", "targetGraph": "@opponents", "formula": "=100" })",
         "1000 0 0 25 0", "700 0 0 25 2"},
        {R"({ "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@brittle" })", "1000 0 0 25 0",
         "1000 0 0 15 2"},
        {R"({ "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@brittle" },
            { "$t": "RemoveInflictedEffect", "targetGraph": "@opponents", "tags": ["tag:Negative"], "countToRemove": 1, "isBlackList": false })",
         "1000 0 0 25 0", "1000 0 0 25 0"},
        {R"({ "$t": "AfflictionImmunityEffect", "targetGraph": "@opponents", "immunities": ["tag:Negative"] },
            { "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@brittle" })",
         "1000 0 0 25 0", "1000 0 0 25 1"},
        {R"({ "$t": "ForceAbilityEffect", "casterTargetingGraph": "@opponents", "overrideAbility": true, "ability": "@jab", "abilityLevel": 1, "oneTargetPerCaster": false, "abilityType": "PowerMove" })",
         "900 0 0.5 25 0", "1000 0 0 25 0"},
        {R"({ "$t": "ForceAttackEffect", "targetGraph": "@self", "finalTargetGraph": "@opponents", "numberOfBasicHits": 2, "formula": "=1.9" })",
         "1000 0 0 25 0", "840 0 3.6 25 0"},
        // Amounts that don't fit, or make no sense
        {R"({ "$like": "hit", "$n": "0-500" })", "1000 0 0 25 0", "1000 0 1 25 0"},
        {R"({ "$like": "hit", "$n": "1/0" })", "1000 0 0 25 0", "1000 0 1 25 0"},
        {R"({ "$t": "ForceAttackEffect", "targetGraph": "@opponents", "finalTargetGraph": "@self", "numberOfBasicHits": 1, "formula": "=2000000000" })",
         "0 0 0 25 0", "1000 0 0 25 0"},
    };
    for (const auto& each : cases) {
        // Every case gets the same two helpers. "brittle" lowers the defence from 25 to 15 and
        // adds two status effects, both of which a cure must take away; immunity leaves only its
        // own. "tested" is a lasting ability, so that the states it grants are still there when
        // they are read.
        Arena arena(std::string(R"({ "AbilityData": [
          { "$like": "lasting", "uid": "brittle", "tags": ["tag:Negative", "tag:Defense"],
            "$effects": [{ "$t": "StatDownEffect", "targetGraph": "@bearer", "stat": "Defense", "formula": "=10" }] },
          { "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 100 }] },
          { "$like": "lasting", "uid": "tested", "$effects": [)") +
                    each.Effects + "] }] }");
        arena.Start("duel");
        arena.Cast(arena.Hero(), "tested");
        EXPECT_EQ(Describe(arena.Hero()), each.Hero) << each.Effects;
        EXPECT_EQ(Describe(arena.Enemy()), each.Enemy) << each.Effects;
        // Holds for the senseless amounts too: they are quietly brought into range and not
        // reported.
        EXPECT_THAT(arena.Complaints(), IsEmpty()) << each.Effects;
    }
}

// Shared by two tests, which append it as the last ability of their data. It never expires by
// itself and takes 10 health at the end of its bearer's turn, so one full turn shows as 990.
constexpr const char* Venom =
    R"({ "uid": "venom", "autoExpires": false, "canCastWhileDefeated": true, "tags": ["tag:Negative"], "triggers": { "TurnTick": { "link": "And",
         "conditions": [{ "$t": "TurnTickConditionData", "tick": "TargetTurnEnd" }], "effects": [{ "$like": "hit", "$at": "bearer", "$n": 10 }] } } })";

TEST(Abilities, ARenewedAfflictionHurtsOnceAndNoMoreOnceItIsCured) {
    // "bite" inflicts the venom, and the passive "reflect" throws it back at the one who cast it.
    Arena arena(std::string(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "mirror", "passiveAbility": "@reflect" }],
      "AbilityData": [
      { "$like": "once", "uid": "bite", "$effects": [{ "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@venom" }] },
      { "$like": "passive", "uid": "reflect", "$on": "BattleStart", "$effects": [
        { "$t": "ReflectAfflictionEffect", "targetGraph": "@self", "afflictionTagsToReflect": ["tag:Negative"] }] },
      { "$like": "once", "uid": "cure", "$effects": [
        { "$t": "RemoveInflictedEffect", "targetGraph": "@opponents", "tags": ["tag:Negative"], "countToRemove": 1, "isBlackList": false }] }, )") +
                Venom + "] }");
    for (const bool isThrownBack : {false, true}) {
        SCOPED_TRACE(isThrownBack);
        arena.Start("duel", {isThrownBack ? "mirror" : "hero"});
        // Either way the enemy ends up with the venom: the hero bites it, or it bites a hero who
        // reflects. The cure can therefore come from the hero in both rounds.
        Arena::Character& biter = isThrownBack ? arena.Enemy() : arena.Hero();
        arena.Cast(biter, "bite");
        // The second bite renews the first. If the two added up, the turn would cost 20 and leave
        // 980.
        arena.Cast(biter, "bite");
        arena.PassTurn();
        EXPECT_EQ(arena.Enemy().Health().Current(), 990);
        arena.Cast(arena.Hero(), "cure");
        arena.PassTurn();
        // The health stands still after the cure, so neither bite has left a trigger behind.
        EXPECT_EQ(arena.Enemy().Health().Current(), 990);
    }
}

TEST(Abilities, AChangedAttackEndsOnTimeThoughEquipmentThatBoreItHasBroken) {
    // The foe carries a shield with 50 health of its own. "weak" lowers the red attack by 10 and
    // expires at the end of its target's turn.
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "shield", "$health": 50, "isEquipment": true }],
      "BattleData": [{ "$like": "battle", "uid": "shielded", "phasesData": [{ "enemies": [
        { "$like": "at", "$who": "foe", "equipmentCharacterRef": "@shield" }] }] }],
      "AbilityData": [
        { "uid": "weak", "autoExpires": false, "tags": ["tag:Negative"], "triggers": {
          "OnCast": { "link": "And", "effects": [{ "$t": "StatDownEffect", "targetGraph": "@bearer", "stat": "RedAttack", "formula": "=10" }] },
          "TurnTick": { "link": "And", "conditions": [{ "$t": "TurnTickConditionData", "tick": "TargetTurnEnd" }], "effects": [{ "$t": "ExpireEffect" }] } } },
        { "$like": "once", "uid": "weaken", "$effects": [{ "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@weak" }] },
        { "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 100 }] }] })");
    arena.Start("shielded");
    arena.Cast(arena.Hero(), "weaken");
    // The order matters: the attack is lowered while the shield is still there, and the jab of 100
    // then breaks it.
    arena.Cast(arena.Hero(), "jab");
    EXPECT_EQ(arena.Enemy().Equipment, nullptr);
    // The loss of 10 must outlast the shield, neither dropped nor taken twice.
    EXPECT_EQ(arena.Enemy().GetStat(CharacterStatType::RedAttack), 90);
    arena.PassTurn();
    // Once the effect has expired the attack is back at exactly 100, so the 10 were returned to
    // the enemy itself.
    EXPECT_EQ(arena.Enemy().GetStat(CharacterStatType::RedAttack), 100);
}

TEST(Abilities, WhatAPassiveHasInflictedEndsWithItsOwner) {
    Arena arena(std::string(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "viper", "passiveAbility": "@spit" }],
      "AbilityData": [{ "$like": "once", "uid": "fall", "$effects": [{ "$like": "hit", "$at": "self", "$n": 5000 }] },
        { "$like": "passive", "uid": "spit", "$on": "BattleStart",
          "$effects": [{ "$t": "InflictEffect", "targetGraph": "@opponents", "ability": "@venom" }] }, )") +
                Venom + "] }");
    // The second hero keeps the team alive when the viper falls; otherwise the battle would be
    // over before the next turn could show anything.
    arena.Start("duel", {"viper", "hero"});
    arena.PassTurn();
    EXPECT_EQ(arena.Enemy().Health().Current(), 990);
    arena.Cast(arena.Hero(), "fall");
    arena.PassTurn();
    EXPECT_EQ(arena.Enemy().Health().Current(), 990);
    // The venom is gone altogether and not just without effect.
    EXPECT_THAT(arena.Enemy().StatusEffectsModel().AllEffects(), IsEmpty());
}

TEST(Abilities, ConditionsDecideWhetherAPassiveAnswers) {
    // The passive adds 5 armour after damage if its condition holds. The jab deals 100, so a
    // damage above 99 is true and its inverted form false.
    const struct {
        const char* Condition;
        // In the "Or" group the armour condition is false, as its own case shows, so the group
        // holds only through the second condition.
        bool Holds;
    } cases[] = {
        {R"({ "$t": "FormulaConditionData", "formula": "?trigger.damage>99" })", true},
        {R"({ "$t": "FormulaConditionData", "formula": "?trigger.damage>99", "invertOutput": true })", false},
        {R"({ "$t": "TriggerTargetConditionData", "targetGraph": "@self" })", true},
        {R"({ "$t": "TriggerTargetConditionData", "targetGraph": "@opponents" })", false},
        {R"({ "$t": "HasArmorConditionData", "targetGraph": "@self" })", false},
        {R"({ "$t": "RowCharacterConditionData", "targetGraph": "@opponents", "row": 0 })", true},
        {R"({ "$t": "RowCharacterConditionData", "targetGraph": "@opponents", "row": 1 })", false},
        {R"({ "$t": "CharacterExistsConditionData", "targetGraph": "@opponents", "character": "@foe" })",
         true},
        {R"({ "$t": "CharacterConditionData", "comparisonSource": "Caster", "compareSame": 1 })", true},
        {R"({ "$t": "CharacterConditionData", "comparisonSource": "Caster", "compareAlly": 0 })", false},
        {R"({ "$t": "TargetsCountConditionData", "targetGraph": "@opponents", "conditionFormula": "targetsCount<2" })",
         true},
        {R"({ "$t": "ConditionGroup", "link": "Or", "conditions": [
              { "$t": "HasArmorConditionData", "targetGraph": "@self" }, { "$t": "CanSpawnConditionData" }] })",
         true},
    };
    for (const auto& each : cases) {
        Arena arena(std::string(R"({
          "CharacterData": [{ "$like": "fighter", "uid": "thorny", "passiveAbility": "@thorns" }],
          "AbilityData": [{ "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 100 }] },
            { "$like": "passive", "uid": "thorns", "$on": "DamageReceived",
              "$effects": [{ "$t": "AddArmorEffect", "targetGraph": "@self", "formula": "=5" }], "$if": [)") +
                    each.Condition + "] }] }");
        arena.Start("duel", {"thorny"});
        arena.Cast(arena.Enemy(), "jab");
        // The armour arrives after the hit that called for it, so the full 5 are left; a condition
        // that fails leaves 0.
        EXPECT_EQ(arena.Hero().Armor().Current(), each.Holds ? 5 : 0) << each.Condition;
        EXPECT_THAT(arena.Complaints(), IsEmpty()) << each.Condition;
    }
}

TEST(Abilities, APassiveAnswersOnlyTheChangeThatCrossesItsLine) {
    // The condition asks for less than half health, and the passive should answer the step below
    // that line, not every change beneath it.
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "wary", "passiveAbility": "@panic" }],
      "AbilityData": [{ "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 300 }] },
        { "$like": "passive", "uid": "panic", "$on": "HealthChanged",
          "$if": [{ "$t": "VitalsChangedConditionData", "currentVitalFormula": "health/health.max<0.5" }],
          "$effects": [{ "$t": "AddChargeEffect", "targetGraph": "@self", "formula": "=2" }] }] })");
    arena.Start("duel", {"wary"});
    // Each hit of 300 gives 0.5 charge. The first leaves 700 health, above half. The second leaves
    // 400 and crosses the line, which adds 2 for a total of 3. The third leaves 100, already below
    // it, so only 0.5 is added.
    for (const double charge : {0.5, 3., 3.5}) {
        arena.Cast(arena.Enemy(), "jab");
        EXPECT_EQ(arena.Hero().Special().Current(), charge);
    }
}

TEST(Abilities, AGroupBonusWithNothingForSoManyIsReportedAndLeftOut) {
    // The bonus lists a single ability, which serves a pair of members. There is nothing for a
    // group of three.
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "member", "groupBonus": "@guild" }],
      "GroupBonusData": [{ "uid": "guild", "localizationKey": "x", "iconSprite": "&x:x", "bannerImage": "&x:x", "abilities": ["@skin"] }],
      "AbilityData": [{ "$like": "passive", "uid": "skin", "$on": "BattleStart",
        "$effects": [{ "$t": "AddArmorEffect", "targetGraph": "@self", "formula": "=10" }] }] })");
    for (const auto& [heroes, armor] : {std::pair(2, 10), {3, 0}}) {
        arena.Start("duel", std::vector<std::string>(heroes, "member"));
        EXPECT_EQ(arena.Hero().Armor().Current(), armor);
    }
    // Exactly one complaint: the pair raises none, and the battle of three starts all the same,
    // without the armour.
    EXPECT_THAT(arena.Complaints(), ElementsAre(HasSubstr("No data for 3 characters")));
}

TEST(Abilities, PassivesThatAnswerEachOtherAreCutOffWithOneError) {
    // Each change of charge makes both heroes add charge to their allies, which is again a change
    // of charge. Without a limit on the depth this would never end.
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "echo", "passiveAbility": "@answer" }],
      "AbilityData": [
        { "$like": "passive", "uid": "answer", "$on": "ChargeChanged",
          "$effects": [{ "$t": "AddChargeEffect", "targetGraph": "@allies", "formula": "=0.001" }] }] })");
    arena.Start("duel", {"echo", "echo"});
    // Raised by hand to set off the chain, with the first hero as both characters of the payload.
    arena.State().Abilities.Raise({TriggerType::ChargeChanged},
                                  Rules::VitalsChangedTriggerPayload{{&arena.Hero(), &arena.Hero()}, 1});
    // One message for the whole chain, not one for each level that is given up.
    EXPECT_THAT(arena.Complaints(), ElementsAre(HasSubstr("nest too deeply")));
}

TEST(Abilities, AShuffleNodeDrawsFromTheBattleThatRunsIt) {
    // The graph shuffles the allies and keeps one at most, so each cast of "slap" takes 1 health
    // from a hero chosen by chance.
    Arena arena(R"({
      "TargetingAsset": [{ "$like": "through", "uid": "any-ally", "$most": 1, "targetsAllies": true,
                           "$node": { "$like": "first-node", "$port": 3, "$t": "ShuffleSorterData" } }],
      "AbilityData": [{ "$like": "once", "uid": "slap", "$effects": [{ "$like": "hit", "$at": "any-ally", "$n": 1 }] }] })");
    // Starts the same battle anew and returns its final state, so two calls can be compared.
    const auto play = [&] {
        arena.Start("duel", {"hero", "hero", "hero"});
        for (int casts = 0; casts < 20; ++casts)
            arena.Cast(arena.Hero(), "slap");
        return StateOf(arena.Battle());
    };
    const std::string first = play();
    // The third hero was struck at least once but not by all 20 casts, which would have left 980.
    // The choice really varies.
    EXPECT_THAT(arena.Hero(2).Health().Current(), AllOf(Gt(980), Lt(1000)));
    // The same setup repeats the same choices, so the shuffle cannot be drawing from a source
    // outside the battle.
    EXPECT_EQ(play(), first);
}

TEST(Abilities, AGraphThatRunsInACircleChoosesNobody) {
    // Node 1 names itself as its own input. Following the links without keeping track would never
    // come to an end.
    Arena arena(R"({
      "TargetingAsset": [{ "$like": "through", "uid": "circle", "targetsOpponents": true,
        "$node": { "$t": "InvertSorterData", "id": 1, "incommingLinks": [{ "$t": "NodeLink", "nodeId": 1, "portIndex": 0 }] } }],
      "AbilityData": [{ "$like": "once", "uid": "lost", "$effects": [{ "$like": "hit", "$at": "circle", "$n": 1 }] }] })");
    arena.Start("duel");
    arena.Cast(arena.Hero(), "lost");
    EXPECT_EQ(arena.Enemy().Health().Current(), 1000);
    // The hit finds no target, and the broken graph is reported instead of passing silently.
    EXPECT_THAT(arena.Complaints(), Not(IsEmpty()));
}

TEST(Abilities, AnEnemyThatTransformsAndFallsInOneCommandIsBeaten) {
    // Both effects belong to one cast: the enemy is exchanged first, and the 5000 damage then has
    // to strike the character that took its place.
    Arena arena(R"({ "AbilityData": [{ "$like": "once", "uid": "hex", "$effects": [
      { "$t": "TransformCharacterEffect", "targetGraph": "@opponents", "copyTarget": false, "characterToTransformTo": "@hero" }, { "$like": "hit", "$n": 5000 }] }] })");
    arena.Start("duel");
    arena.Cast(arena.Hero(), "hex");
    EXPECT_EQ(arena.Enemy().Uid(), "hero");
    // The win must be noticed although the one who fell is not the one who began the phase.
    EXPECT_EQ(arena.IsWon(), true);
    EXPECT_EQ(arena.Model().CurrentPhaseIndex(), 0);
}

TEST(Abilities, TheRevivedCanFallAgain) {
    Arena arena(
        R"({ "AbilityData": [{ "$like": "once", "uid": "fall", "$effects": [{ "$like": "hit", "$at": "self", "$n": 5000 }] },
      { "$like": "once", "uid": "raise", "$effects": [{ "$t": "ResurrectEffect", "targetGraph": "@allies", "formula": "=0.25" }] }] })");
    arena.Start("duel", {"hero", "hero"});
    // The second round is the point: a character that is still marked as defeated after its
    // revival could not fall properly again.
    for (int lives = 0; lives < 2; ++lives) {
        arena.Cast(arena.Hero(1), "fall");
        // Exactly one entry each time, so the revival has taken the hero off the list before the
        // next fall.
        EXPECT_THAT(arena.Model().PlayerTeam.Defeated(), ElementsAre(&arena.Hero(1)));
        arena.Cast(arena.Hero(0), "raise");
        // A quarter of the full 1000 health.
        EXPECT_EQ(arena.Hero(1).Health().Current(), 250);
    }
}

TEST(Abilities, DestroyingGemsNeverLeavesTheBoardWithoutAMove) {
    Arena arena(
        R"({ "AbilityData": [{ "$like": "once", "uid": "wipe", "$effects": [{ "$t": "DestroyGemEffect", "targetGraph": "@tiles" }] }] })");
    arena.Start("practice");
    // Casts until the board had to be shuffled once; the 5000 only keep the loop finite.
    for (int casts = 0; casts < 5000 && arena.State().Report().NbShuffleExecuted == 0; ++casts) {
        arena.Cast(arena.Hero(), "wipe");
        // Must hold after each cast, whether the new gems offered a move by themselves or a
        // shuffle was needed.
        ASSERT_TRUE(GridController::HasValidMoves(arena.State().Board));
    }
    // Shows that the loop ended with a shuffle and not at its limit; without one, the case in
    // question would not have been tried.
    EXPECT_GT(arena.State().Report().NbShuffleExecuted, 0);
}

TEST(Abilities, GemOddsKeepTheValuesOfTheirCastUntilItExpires) {
    // Both abilities use a parameter of the same name with different values, 2 and 7, so a mix-up
    // between their casts would change the weight.
    Arena arena(R"({ "AbilityData": [
      { "$like": "lasting", "uid": "red", "parameters": { "Boost": "2" }, "$effects": [{ "$t": "ModifyGemOddEffect", "gemOddModifiers": { "Red": { "1": "Boost" } } }] },
      { "$like": "once", "uid": "brief", "parameters": { "Boost": "7" }, "$effects": [{ "$t": "ModifyGemOddEffect", "gemOddModifiers": { "Red": { "1": "Boost" } } }] }] })");
    arena.Start("practice");
    // Reads the weight afresh at each call, as the casts change it.
    const auto red = [&] {
        return arena.State().Generator->GetCurrentWeights()[ColorType::Red][TileType::Base];
    };
    const float usual = red();
    arena.Cast(arena.Hero(), "red");
    // A boost of 2 is added to the usual share: 1 + 2 makes three times the weight.
    EXPECT_FLOAT_EQ(red(), 3 * usual);
    arena.Cast(arena.Hero(), "brief");
    // "brief" is over as soon as it is cast and takes its 7 with it, while "red" still counts with
    // its own 2.
    EXPECT_FLOAT_EQ(red(), 3 * usual);
}

TEST(Abilities, ItemsForAlliesAreNotOfferedToTheFallen) {
    Arena arena(R"({
      "AbilityData": [{ "$like": "once", "uid": "kit-use", "$effects": [] }],
      "BattleItemResource": [{ "uid": "kit", "ability": "@kit-use", "targetType": "Allies", "targetSelectionType": "One",
        "highlightedTargetGraph": "@allies", "localizationKey": "x", "descriptionKey": "x", "iconSprite": "&x:x" }] })");
    arena.Start("duel", {"hero", "hero"});
    // Empties the health directly, without a hit, so only the choice of targets is tested here.
    arena.Hero(0).Health().Empty();
    arena.Battle().UpdateBattleItemTargets(*arena.Database().Get<BattleItemResource>("kit"));
    EXPECT_THAT(arena.Model().AvailableBattleItemTargets, ElementsAre(&arena.Hero(1)));
    // The fallen hero is not just missing from the targets but listed among those that cannot be
    // chosen.
    EXPECT_THAT(arena.Model().NotTargetableCharacters, ElementsAre(&arena.Hero(0)));
}

TEST(Abilities, ItemsNeedNoCaster) {
    // The hit may be critical, a question that usually concerns the attacker, yet an item has
    // none.
    Arena arena(R"({
      "AbilityData": [{ "$like": "once", "uid": "bomb-use", "$effects": [{ "$like": "hit", "$n": 300, "canBeCritical": true },
        { "$t": "HealEffect", "targetGraph": "@opponents", "formula": "=100" }] }],
      "BattleItemResource": [{ "uid": "bomb", "ability": "@bomb-use", "targetType": "Enemies", "targetSelectionType": "All",
        "highlightedTargetGraph": "@opponents", "localizationKey": "x", "descriptionKey": "x", "iconSprite": "&x:x" }] })");
    const auto bomb = arena.Database().Get<BattleItemResource>("bomb");
    arena.Start("duel").UpdateBattleItemTargets(*bomb);
    // A copy, so the list passed below stays the same even if using the item changes the one in
    // the model.
    const auto targets = arena.Model().AvailableBattleItemTargets;
    // With 0 as its last number the use is refused, with 1 it goes through.
    EXPECT_FALSE(arena.Battle().UseBattleItem({*bomb, 1, 0}, targets));
    EXPECT_TRUE(arena.Battle().UseBattleItem({*bomb, 1, 1}, targets));
    // 1000 - 300 + 100: the item worked once, and the refused use before it left no trace.
    EXPECT_EQ(arena.Enemy().Health().Current(), 800);
    EXPECT_THAT(arena.Complaints(), IsEmpty());
}

}  // namespace
}  // namespace Havrel
