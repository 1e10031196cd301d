/*
 * Drives small battles through Arena and checks what the rules of a turn make of them: refused
 * moves, countdowns, rows and waves, limits on moves and time, fleeing, synergies, and what the
 * logger writes about it all. JSON records describe the enemies, phases and abilities that a test
 * needs beyond the common ones. A test starts a battle by its uid, moves it on with Cast,
 * PassTurn, SetClock or a call on the controller, and then reads health, positions or the result.
 * Starting another battle in the same arena replaces the one before.
 */
#include <gmock/gmock.h>

#include "battle/rules/BattleLogger.h"
#include "battle/rules/CharacterHpLeft.h"
#include "data/BattleReportPayload.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "tests/battle/rules/kit/Arena.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {
namespace {

using namespace testing;

// The foe has 1000 health, so one cast fells it and can end a wave or the whole battle.
constexpr const char* Smite =
    R"({ "$like": "once", "uid": "smite", "$effects": [{ "$like": "hit", "$n": 5000 }] })";

// An empty argument gives an empty list of battles, for tests that need only the ability and fight
// the "duel".
std::string WithSmite(std::string_view battles) {
    return std::string(R"({ "AbilityData": [)") + Smite + R"(], "BattleData": [)" + std::string(battles) +
           "] }";
}

TEST(Turns, ARefusedMoveChangesNothing) {
    Arena arena;
    BattleController& battle = arena.Start("duel");
    // The text also holds the next number of each random generator, so a refused move that merely
    // drew a number would be noticed.
    const std::string before = StateOf(battle);
    EXPECT_FALSE(battle.Swap({{0, 0}, {2, 2}}));
    EXPECT_FALSE(battle.Swap({{6, 0}, {7, 0}}));
    EXPECT_FALSE(battle.Tap({0, 0}));
    EXPECT_FALSE(battle.Tap({-1, 9}));
    EXPECT_FALSE(battle.UsePowerMove(arena.Hero()));
    // Arena has already started this battle, and a second start is refused like a bad move.
    EXPECT_FALSE(battle.Start());
    // Asked for before the states are compared, so the search for a hint must leave no trace
    // either. Making the hinted move at the end shows that the battle still takes a valid one.
    const auto hint = battle.FindHint();
    EXPECT_EQ(StateOf(battle), before);
    EXPECT_TRUE(battle.Swap(hint.value()));
}

struct Passes final : IBattleListener {
    void On(const BattleFact&) override {}
    // The comparison gives a bool, so a Cascade adds 1 and other scopes add 0.
    void Begin(const BattleScope& scope) override { Count += std::holds_alternative<Scopes::Cascade>(scope); }

    int Count = 0;
};

TEST(Turns, TheBoardRestsOnceATapHasWon) {
    Arena arena;
    BattleSetup setup = arena.Setup("duel");
    // The board depends on the seed. With a single one, the tiles might happen to offer no further
    // match, and one cascade would then prove little.
    for (setup.Seed = 0; setup.Seed < 50; ++setup.Seed) {
        BattleController& battle = arena.Prepare(setup);
        battle.Start();
        // With 1 health left, the first hit of the tap wins the battle, while tiles could still go
        // on falling and matching.
        arena.Enemy().Health().Set(1);
        Rules::BattleState& state = arena.State();
        const TilePtr old = battle.Grid()[{3, 2}];
        // Puts a Horizontal tile of the same colour in place of the old one, which gives Tap
        // something to set off.
        state.Board.TileGrid.Place(
            state.Generator->GenerateNewTileFrom(*old, old->TypeIndex(), TileType::Horizontal), {3, 2});
        Passes passes;
        // Added only now, so that nothing from the start of the battle is counted.
        battle.AddListener(passes);
        ASSERT_TRUE(battle.Tap({3, 2}));
        EXPECT_EQ(arena.IsWon(), true);
        EXPECT_EQ(passes.Count, 1) << setup.Seed;
    }
}

TEST(Turns, EnemiesAttackWhenTheirCountdownHasRunOut) {
    Arena arena(R"({ "BattleData": [{ "$like": "battle", "uid": "late", "phasesData": [{ "enemies": [
      { "$like": "at", "$who": "foe", "overrideSpawnTurnCount": true, "spawnTurnCount": 2 }] }] }] })");
    arena.Start("late");
    // The override brings the first attack on the second pass instead of the third. From then on
    // the foe's usual countdown of three holds, so the next attack comes on the fifth pass. Each
    // takes 100.
    for (const int health : {1000, 900, 900, 900, 800}) {
        arena.PassTurn();
        EXPECT_EQ(arena.Hero().Health().Current(), health);
    }
}

TEST(Turns, LateRowsMoveUpAndThenTheNextWaveComes) {
    Arena arena(WithSmite(R"({ "$like": "battle", "uid": "waves", "phasesData": [
      { "enemies": [{ "$like": "at", "$who": "foe" }, { "$like": "at", "$who": "hero", "$row": 4 }] },
      { "enemies": [{ "$like": "at", "$who": "foe" }] }] })"));
    arena.Start("waves");
    // The enemy in row 4 is on the team but not yet active.
    EXPECT_EQ(arena.Model().EnemyTeam.Active().size(), 1);

    arena.Cast(arena.Hero(), "smite");
    // With the front empty, the enemy from row 4 goes straight to row 0 and does not stop at the
    // rows between.
    EXPECT_EQ(arena.Enemy(1).Position.Row, 0);
    EXPECT_EQ(arena.Enemy(1).Position.Span, 3);
    arena.Cast(arena.Hero(), "smite");
    EXPECT_EQ(arena.Model().CurrentPhaseIndex(), 1);
    // The new phase has enemies of its own, so the index 0 now means a fresh foe with full health.
    EXPECT_EQ(arena.Enemy().Health().Current(), 1000);
    arena.Cast(arena.Hero(), "smite");
    EXPECT_EQ(arena.IsWon(), true);
    // The count runs across phases: one foe fell in each, and the enemy from the back row is
    // counted under its own uid.
    EXPECT_EQ(arena.State().Report().DefeatedEnemyCounts["foe"], 2);
}

TEST(Turns, AMatchThatTheEnemiesHaveLeftBehindBringsTheNextRowForward) {
    Arena arena(R"({ "BattleData": [{ "$like": "battle", "uid": "rows", "phasesData": [{ "enemies": [
      { "$like": "at", "$who": "foe" }, { "$like": "at", "$who": "hero", "$row": 2, "$column": 0 }] }] }] })");
    arena.Start("rows");
    arena.Enemy().Health().Set(1);
    Rules::BattleState& state = arena.State();
    // The tiles on both sides take the colour of the middle one, so columns 2 to 4 of row 2 form a
    // match that no move has made. It is resolved although the player does nothing, and fells the
    // foe with its 1 health. The enemy from row 2 then has to come to the front within the same
    // turn.
    const TilePtr middle = arena.Battle().Grid()[{3, 2}];
    for (const int column : {2, 4})
        state.Board.TileGrid.Place(
            state.Generator->GenerateNewTileFrom(*middle, middle->TypeIndex(), TileType::Base), {column, 2});
    arena.PassTurn();
    EXPECT_EQ(arena.Enemy(1).Position.Row, 0);
}

TEST(Turns, AnotherPlayersTeamStopsInTheSecondRowWithItsLeaderAhead) {
    Arena arena(
        R"({ "BattleData": [{ "$like": "battle", "uid": "match", "phasesData": [{ "phaseType": "Pvp", "enemies": [
      { "$like": "at", "$who": "wall", "$row": 2, "$column": 0 }, { "$like": "at", "$who": "wall", "$row": 2 }] }] }] })");
    arena.Start("match");
    // Both begin in row 2. The second turn shows that the one in row 1 stays there and does not
    // close up to its leader in row 0.
    for (int turn = 0; turn < 2; ++turn) {
        arena.PassTurn();
        EXPECT_EQ(arena.Enemy(0).Position.Row, 1);
        EXPECT_EQ(arena.Enemy(1).Position.Row, 0);
    }
}

TEST(Turns, RunningOutOfMovesLosesUnlessTheGoalIsToSurvive) {
    Arena arena(R"({
      "Patterns": { "short": { "$like": "against", "$who": "wall", "battleMechanicList": [{ "$t": "MatchLimitMechanic", "numberOfTurns": 2, "continueFromPreviousPhase": false }] } },
      "BattleData": [{ "$like": "short", "uid": "rush" }, { "$like": "short", "uid": "siege", "winCondition": { "$t": "SurviveWinCondition" } }] })");
    // Both battles have the same limit of two turns and differ only in their goal. After one pass
    // neither is decided; after the second, "rush" is lost and "siege" is won. Only the first pair
    // names its type, and the braces after it take the same.
    for (const auto& [battle, isWon] : {std::pair("rush", false), {"siege", true}}) {
        arena.Start(battle);
        arena.PassTurn();
        EXPECT_EQ(arena.IsWon(), std::nullopt);
        arena.PassTurn();
        EXPECT_EQ(arena.IsWon(), isWon);
    }
}

TEST(Turns, TheClockGoesOnIntoAPhaseThatContinuesItAndLosesBelowZero) {
    Arena arena(WithSmite(R"({ "$like": "battle", "uid": "timed", "phasesData": [
      { "battleMechanicList": [{ "$t": "TimeLimitMechanic", "timeInSeconds": 60, "continueFromPreviousPhase": false }], "enemies": [{ "$like": "at", "$who": "foe" }] },
      { "battleMechanicList": [{ "$t": "TimeLimitMechanic", "timeInSeconds": 99, "continueFromPreviousPhase": true }],
        "enemies": [{ "$like": "at", "$who": "foe" }] }] })"));
    // The clock takes the seconds gone by and then those that remain: 20 and 40 make up the 60 of
    // the first phase.
    arena.Start("timed").SetClock(20, 40);
    arena.Cast(arena.Hero(), "smite");
    // The second phase has 99 seconds of its own but continues the clock, so the 40 that were left
    // stay.
    EXPECT_EQ(arena.Model().TimeRemainingInSeconds, 40);
    // Exactly zero is still in time; only a value below it ends the battle.
    arena.Battle().SetClock(60, 0);
    EXPECT_EQ(arena.IsWon(), std::nullopt);
    arena.Battle().SetClock(61, -0.01f);
    EXPECT_EQ(arena.IsWon(), false);
    // The duration in the report is the first number given to SetClock, not the sum of the limits.
    EXPECT_EQ(arena.State().Report().BattleDuration, 61);
}

TEST(Turns, WhoeverHasToSurviveHasWonWhenTheTimeIsUp) {
    Arena arena(
        R"({ "BattleData": [{ "$like": "against", "uid": "hold-out", "$who": "wall", "winCondition": { "$t": "SurviveWinCondition" },
      "battleMechanicList": [{ "$t": "TimeLimitMechanic", "timeInSeconds": 60, "continueFromPreviousPhase": false }] }] })");
    // The same two steps as for a battle that is lost on time: nothing happens at 0, and the
    // result falls at -0.01, but here it is a victory.
    arena.Start("hold-out").SetClock(60, 0);
    EXPECT_EQ(arena.IsWon(), std::nullopt);
    arena.Battle().SetClock(61, -0.01f);
    EXPECT_EQ(arena.IsWon(), true);
}

TEST(Turns, APhaseReplacesTheTilesThatItHasNoUseFor) {
    Arena arena(WithSmite(
        R"({ "$like": "battle", "uid": "no-red", "phasesData": [{ "enemies": [{ "$like": "at", "$who": "foe" }] },
      { "enemies": [{ "$like": "at", "$who": "wall" }], "battleMechanicList": [{ "$t": "TileManipulationMechanic", "tileSettingsDict": {
        "Red": { "1": { "weight": 0 } }, "Blue": { "1": { "weight": 1 } }, "Green": { "1": { "weight": 1 } },
        "Yellow": { "1": { "weight": 1 } }, "Purple": { "1": { "weight": 1 } } } }] }] })"));
    // Counts the red tiles on the board as it is at the time of the call, so it can be used before
    // and after the change of phase.
    const auto reds = [&] {
        return std::ranges::count(arena.Battle().Grid().Tiles(), ColorType::Red,
                                  [](auto& tile) { return tile->TypeIndex(); });
    };
    arena.Start("no-red");
    // Without any red tile at first, finding none later would prove nothing.
    EXPECT_GT(reds(), 0);
    arena.Cast(arena.Hero(), "smite");
    // The weight of 0 applies to tiles that already lie on the board, not just to those that fall
    // later.
    EXPECT_EQ(reds(), 0);
}

TEST(Turns, FleeingEndsTheBattleOnceAndOnlyWhileItRuns) {
    Arena arena(WithSmite(""));
    EXPECT_TRUE(arena.Start("duel").Flee());
    EXPECT_EQ(arena.IsWon(), false);
    // A battle that has ended takes neither another flight nor a step of autoplay.
    EXPECT_FALSE(arena.Battle().Flee());
    EXPECT_FALSE(arena.Battle().AutoplayStep());

    arena.Start("duel");
    arena.Cast(arena.Hero(), "smite");
    // Fleeing after a victory must change neither the result nor the report.
    EXPECT_FALSE(arena.Battle().Flee());
    EXPECT_EQ(arena.IsWon(), true);
    EXPECT_FALSE(arena.State().Report().HasQuit);
}

TEST(Turns, TheFirstOfTwoWithOneUidGivesTheHealthLeft) {
    Arena arena;
    arena.Start("duel", {"hero", "hero"});
    // Only the first of the two is hurt. Had the second overwritten the entry they share, it would
    // show full health instead of 7.
    arena.Hero(0).Health().Set(7);
    const auto left = GetCharacterHpLeft(arena.Model().PlayerTeam);
    ASSERT_EQ(left.size(), 1);
    EXPECT_EQ(left["hero"]->CurrentHealth, 7);
}

TEST(Turns, AReplayBeginsWithTheSameStats) {
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "tough", "passiveAbility": "@skin", "groupBonus": "@guild" }],
      "GroupBonusData": [{ "uid": "guild", "localizationKey": "x", "iconSprite": "&x:x", "bannerImage": "&x:x", "abilities": ["@skin"] }],
      "AbilityData": [{ "$like": "passive", "uid": "skin", "$on": "BattleStart",
        "$effects": [{ "$t": "StatUpEffect", "targetGraph": "@self", "stat": "Defense", "formula": "=10" }] }] })");
    // The same setup serves both rounds, and the first is played to its end. A bonus that stayed
    // behind in the shared data would lift the second start above 45. The hero gets "skin" both as
    // its passive and through its group, so both ways are covered.
    const BattleSetup setup = arena.Setup("duel", {"tough", "tough"});
    for (int round = 0; round < 2; ++round) {
        arena.Prepare(setup).Start();
        EXPECT_EQ(arena.Hero().GetStat(CharacterStatType::Defense), 45);
        AutoplayToTheEnd(arena.Battle());
    }
}

TEST(Turns, ACastOfNothingSpendsTheChargeAndFails) {
    Arena arena(R"({ "CharacterData": [{ "$like": "fighter", "uid": "novice", "powerMoveAbility": "@idle" }],
                     "AbilityData": [{ "$like": "once", "uid": "idle", "$effects": [] }] })");
    BattleSetup setup = arena.Setup("duel", {"novice"});
    setup.Heroes[0].Strength.PowerMoveAbilityLevel = 0;
    arena.Prepare(setup).Start();
    arena.Hero().Special().SetCurrent(10);
    // Unlike a refused move, this false does not mean that nothing happened: the charge is gone.
    EXPECT_FALSE(arena.Battle().UsePowerMove(arena.Hero()));
    EXPECT_EQ(arena.Hero().Special().Current(), 0);
}

TEST(BattleLogger, WritesWhatIsAskedFor) {
    Arena arena(WithSmite(""));
    BattleLogger logger;
    logger.LogTypes = BattleLoggerLogType::EnemyBasicAttack;
    arena.Start("duel").AddListener(logger);
    for (int turn = 0; turn < 3; ++turn)
        arena.PassTurn();
    // The foe strikes on the third pass only, and the filter drops everything else, so three turns
    // leave a single line.
    EXPECT_EQ(logger.Text(), "foe#1 hits hero#0: 100\n");

    // Empties the text, as the next check looks at how it begins.
    logger.Reset();
    logger.LogTypes = BattleLoggerLogType::All;
    logger.Contexts = BattleLoggerContext::PlayersTurn;
    arena.Cast(arena.Hero(), "smite");
    // Only the beginning and the end are fixed. The indentation shows what happened inside what:
    // the hit and the fall belong to the cast, and the victory stands outside it.
    EXPECT_THAT(logger.Text(), AllOf(StartsWith("hero#0 casts smite\n"),
                                     EndsWith("    hero#0 hits foe#1: 5000\n    foe#1 falls\n"
                                              "    reaches foe#1\nwon\n")));
}

TEST(BattleLogger, TellsWhatAnAbilityAnswers) {
    using namespace Rules;
    Arena arena;
    arena.Start("duel");
    const CharacterTriggerPayload both{&arena.Hero(), &arena.Enemy()};
    const SingleTileTriggerPayload red{ColorType::Red, TileType::Base}, blue{ColorType::Blue, TileType::Base};
    // The counter's payload gives the new value before the old, so 2 and 3 read "3 -> 2". Tiles
    // are summed up by colour: red, blue, red make two and one. A hit without an attacker comes
    // from "nobody".
    const struct {
        TriggerType Trigger;
        TriggerPayload Payload;
        const char* Text;
    } cases[] = {
        {TriggerType::CounterChanged, CounterTriggerPayload{"turns", 2, 3}, "turns: 3 -> 2"},
        {TriggerType::TurnTick, TurnTickTriggerPayload{TurnTick::CasterTurnEnd}, "Tick: CasterTurnEnd"},
        {TriggerType::MultiTilesMatched, MultiTilesTriggerPayload{{red, blue, red}}, "Red - 2 |Blue - 1"},
        {TriggerType::CharacterDefeated, both,
         "Character Caster: hero | On Player Team?: true\nCharacter Target: foe | On Player Team?: false"},
        {TriggerType::ArmorChanged, VitalsChangedTriggerPayload{both, -2.5},
         "hero (player's team:true) changed the armor of foe (player's team:false) by -2.5"},
        {TriggerType::ReceiveHit, DamageInfo::Simple(nullptr, arena.Hero(), ColorType::Red, 1),
         "ReceiveDamageTriggerPayload: Damage Occured From:nobody To:hero"},
    };
    for (const auto& each : cases)
        EXPECT_EQ(Describe(each.Trigger, each.Payload), each.Text);
}

TEST(Synergies, PartnersGatherPartAndCastTogether) {
    Arena arena(R"({
      "Patterns": { "caster": { "$like": "fighter", "powerMoveAbility": "@jab" } },
      "CharacterData": [{ "$like": "caster", "uid": "a" }, { "$like": "caster", "uid": "b" }, { "$like": "caster", "uid": "d" }, { "$like": "caster", "uid": "e" },
                        { "$like": "caster", "uid": "c", "characterSynergyAbilities": { "a": "@tap", "e": "@tap" } }],
      "AbilityData": [{ "$like": "once", "uid": "jab", "$effects": [{ "$like": "hit", "$n": 100 }] },
                      { "$like": "once", "uid": "tap", "$effects": [{ "$like": "hit", "$n": 1 }] }] })");
    BattleController& battle = arena.Start("duel", {"a", "b", "c", "d", "e"});
    // Writes the heroes in the order of their portraits, with brackets around those in a synergy
    // group.
    const auto order = [&] {
        std::string text;
        for (const auto* const hero : battle.PortraitOrder())
            text += hero->IsInSynergyGroup() ? "[" + hero->Uid() + "]" : hero->Uid();
        return text;
    };
    // All but b are charged. Only c has synergies, with a and e, so d is charged but has no
    // partner.
    for (const int hero : {0, 2, 3, 4})
        arena.Hero(hero).Special().SetCurrent(10);
    arena.PassTurn();
    // The group gathers around c: a and e move next to it, b stays in front and d goes behind.
    EXPECT_EQ(order(), "b[a][c][e]d");

    EXPECT_TRUE(battle.UnlinkFromSynergy(arena.Hero(2)));
    // Without c, nothing links a and e, so no group is left, but the portraits keep their places.
    EXPECT_EQ(order(), "baced");
    EXPECT_TRUE(battle.RelinkToSynergy(arena.Hero(2)));
    EXPECT_TRUE(battle.UsePowerMove(arena.Hero(4)));
    // One power move sets off the whole group: three jabs of 100 and the two synergies of c with 1
    // each leave 698.
    EXPECT_EQ(arena.Enemy().Health().Current(), 1000 - 3 * 100 - 2);
    EXPECT_EQ(arena.State().Report().UsedSynergyCounts["tap"], 2);
    EXPECT_EQ(order(), "baced");
    // Being outside the group, d has kept its charge.
    EXPECT_TRUE(arena.Hero(3).CanUseAbility());
}

TEST(BattleLogger, HearsOfFormulasAndOfWhoEntersWithoutChangingTheBattle) {
    Arena arena;
    BattleLogger logger;
    // Plays the same duel from the start each time, so it does not matter which of the two calls
    // below runs first. The formula logger goes into the setup because the characters are already
    // logged while they are made.
    const auto fight = [&](AbstractFormulaLogger* formulaLogger) {
        BattleSetup setup = arena.Setup("duel");
        setup.FormulaLogger = formulaLogger;
        arena.Prepare(std::move(setup)).Start();
        for (int turn = 0; turn < 3; ++turn)
            arena.PassTurn();
        // The next random number belongs to the result: a logger that drew one would shift every
        // later roll even if the health were the same.
        return std::pair(arena.Hero().Health().Current(), arena.State().Random().Next());
    };

    EXPECT_EQ(fight(&logger), fight(nullptr));
    EXPECT_THAT(logger.Text(), AllOf(StartsWith("hero#0 is made with\n"), HasSubstr("foe#1 is made with\n"),
                                     HasSubstr("  countdown "), HasSubstr(" gives 100 with ")));
}

TEST(Turns, ALentHeroTakesTheLevelsOfAStrongerOwnOneButKeepsItsStats) {
    UseSampleDesign();
    for (const int ownLevel : {1, 60}) {
        BattleSetup setup = SampleBattleSetup("battle-carnival", 1);
        BattleCharacterBuild& lent = setup.Heroes.front();
        lent.Strength.Level = 5;
        // Made before the own hero is added, so it shows the stats of the lent one alone. Neither
        // battle is started, as levels and stats are settled when the controller is made.
        const BattleController plain(SampleBattleDesign(), setup);
        setup.OwnCharacters.Set(lent.Data->Uid(), lent).Strength.Level = ownLevel;
        const BattleController raised(SampleBattleDesign(), setup);

        const IBattleCharacterModel& hero = *raised.PortraitOrder().front();
        // The higher level counts: 5 against an own 1, 60 against an own 60. The maximum health
        // has to match the plain battle in both cases.
        EXPECT_EQ(hero.CharacterLevel(), std::max(ownLevel, 5));
        EXPECT_EQ(hero.Health().Max(), plain.PortraitOrder().front()->Health().Max());
    }
}

}  // namespace
}  // namespace Havrel
