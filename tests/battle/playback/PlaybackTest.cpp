/*
 * Plays battles through BattlePlayback on a pretend screen and checks that what was shown agrees
 * with the battle's model. The playback hands its feedback to SlowScreen, whose Show overloads
 * update bars, status effects and tiles at once, while the actions themselves finish some frames
 * later. ExpectNothingLeftOver then compares that picture with the model and needs an idle
 * playback to do so. The screen has to exist before the battle starts, because its tiles come only
 * from what it is shown. The last tests drive single actions and composites by hand, without a
 * battle.
 */
#include <gmock/gmock.h>
#include <map>

#include "battle/playback/BattlePlayback.h"
#include "battle/playback/actions/Composites.h"
#include "battle/playback/actions/Steps.h"
#include "data/HealEffect.h"
#include "engine/loop/FrameLoop.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

using namespace testing;
using State = BattleAction::State;

/// A screen on which everything takes some frames, and no two things the same.
class SlowScreen final : public IFeedbackFacade, public IBattleActionProvider, public IPlaybackHost {
    // Stands first among the members, so it is built before Playback and outlives it.
    FrameLoop _loop;

public:
    struct Bars {
        int Health;
        int Armor;
        double Special;
        // Compares Special exactly, without a tolerance: the shown charge must be the very number
        // the model holds.
        bool operator==(const Bars&) const = default;
    };

    // The screen plays all three outside roles itself: feedback, battle actions and host.
    explicit SlowScreen(BattleController& battle)
        : Battle(battle), Playback(battle, *this, *this, *this, {{1, 1.5f}, 0.01f, 0.01f, 0.01f}) {
        // Only the heroes in the portrait order are known up front. Enemies and replacements get
        // their bars when their arrival is shown.
        for (const auto* const hero : battle.PortraitOrder())
            Shown[hero] = BarsOf(*hero);
    }

    static Bars BarsOf(const IBattleCharacterModel& each) {
        return {each.Health().Current(), each.Armor().Current(), each.Special().Current()};
    }

    template <class Condition>
    bool PlayUntil(Condition condition) {
        // The condition is asked before each frame, so one that already holds costs none. After
        // 20,000 frames the wait counts as stuck and yields false instead of hanging the test.
        for (int frames = 0; !condition(); ++frames) {
            if (frames == 20'000) return false;
            _loop.Step(0.1f);
            Playback.Update();
            // An action with 3 frames left does nothing in the first, is soft-completed in the
            // second and completed in the third. One with a single frame left gets both in the
            // same frame, soft completion first. These calls run while _playing is being walked,
            // so they must not lead straight into Register.
            std::erase_if(_playing, [](Playing& each) {
                if (--each.FramesLeft <= 1) each.Action->SoftComplete();
                if (each.FramesLeft <= 0) each.Action->Complete();
                return each.FramesLeft <= 0;
            });
        }
        return true;
    }
    // False means that the playback did not come to rest within the frame limit, which the pause
    // test relies on.
    bool PlayToTheEnd() {
        return PlayUntil([&] { return Playback.IsIdle(); });
    }

    BattleController& Battle;
    // What the player would see, built from feedback after the first filling and not refreshed
    // from the model, so a lost or misordered action shows up as a difference.
    std::map<const IBattleCharacterModel*, Bars> Shown;
    std::map<const IBattleCharacterModel*, StatusEffectsModel::Effects> Statuses;
    // Keyed by the tile's uid, so a tile keeps its entry when it moves.
    std::map<int, Vector2Int> Tiles;
    std::vector<bool> Outcomes;
    int EnemiesLeft = 0;
    // A sum of changes that must have returned to 0 when the playback is idle.
    int Mood = 0;
    // Initialised after the maps and counters but before _playing and _random, so its constructor
    // must not register an action yet.
    BattlePlayback Playback;

private:
    struct Playing {
        ActionPtr Action;
        int FramesLeft;
    };

    // The result is visible as soon as the action arrives; only its completion is delayed. The
    // length is drawn per action, so neighbours seldom end together in the order they came.
    void Register(std::shared_ptr<FeedbackBattleAction> action) override {
        std::visit([&](const auto& feedback) { Show(feedback); }, action->Feedback);
        _playing.push_back({std::move(action), _random.Next(1, 6)});
    }

    // Catches each feedback type without an overload of its own below, since a plain function is
    // preferred to a template. A new action that changes bars or tiles needs its own overload, or
    // it passes here unseen.
    void Show(const auto&) {}
    void Show(const SpawnEnemyAction& spawn) { Shown[spawn.Model] = BarsOf(*spawn.Model); }
    void Show(const ReplacePlayerCharacterWithAction& change) {
        Shown[change.CharacterTakingThePlace] = BarsOf(*change.CharacterTakingThePlace);
    }
    void Show(const ChangeHealthAndArmorAction& hit) {
        const DamageInfo& attack = hit.DamageInfo;
        // The damage must be fully split between armour and health, with nothing lost or counted
        // twice.
        EXPECT_EQ(attack.Damage, attack.ArmorDelta + attack.HealthDelta);
        // A hit that lands must carry a valid multiplier type; one that was missed or dodged need
        // not.
        EXPECT_TRUE(attack.HasAttackMissed || attack.HasAttackDodged ||
                    attack.MultiplierAttackType != MultiplierType::Invalid);
        Bars& bars = Shown[hit.Target];
        bars.Health = BarAfter(bars.Health, attack.TargetHealth, false);
        bars.Armor = BarAfter(bars.Armor, attack.TargetArmor, false);
    }
    void Show(const ChangeHealthAction& change) {
        int& health = Shown[change.Target].Health;
        // Uses the target carried by the action, not the model, which may already be several steps
        // ahead of the screen.
        health = BarAfter(health, change.DamageInfo.TargetHealth, change.DamageInfo.Damage < 1);
    }
    void Show(const UpdateHealthAction& change) { Shown[change.Target].Health = change.TargetValue; }
    void Show(const ChangeArmorAction& change) { Shown[change.Target].Armor = change.TargetValue; }
    void Show(const ChangeStatusEffectAction& change) {
        Shown[change.Target].Special = change.CurrentSpecialValue;
        // Erasing first makes a repeated addition harmless: the effect is listed once. For a
        // removal this line is the whole work.
        std::erase(Statuses[change.Target], change.Effect);
        if (change.Add) Statuses[change.Target].push_back(change.Effect);
    }
    void Show(const UpdateSpecialAction& change) { Shown[change.Target].Special = change.TargetValue; }

    void Place(const std::vector<TileMove>& moves) {
        for (const auto& [tile, cell] : moves)
            Tiles[tile->Uid()] = cell;
    }
    void Show(const SpawnBoardAction& spawn) { Place(spawn.AddedTiles); }
    void Show(const MoveAndCreateTilesAction& move) {
        Place(move.MovedTiles);
        Place(move.AddedTiles);
    }
    void Show(const RemoveTileAction& removal) { Tiles.erase(removal.Tile->Uid()); }
    // The old tiles go first, so a uid that appears in both lists stays on the board.
    void Show(const ReplaceTilesAction& replacement) {
        for (const TilePtr& tile : replacement.Tiles)
            Tiles.erase(tile->Uid());
        for (const TilePtr& tile : replacement.NewTiles)
            Tiles[tile->Uid()] = tile->Coordinates();
    }

    // Soft-completes one frame before the routine ends, so that whatever waits for the soft
    // completion can overlap with the rest of the attack.
    Routine PlayBasicAttack(BattleVfxPayload, Callback softComplete) override {
        co_yield NextFrame;
        softComplete();
        co_yield NextFrame;
    }
    void SetEnemiesCount(int remaining) override { EnemiesLeft = remaining; }
    void ModifyEnemiesCount(int delta) override { EnemiesLeft += delta; }
    void ModifyMoodCount(int delta) override { Mood += delta; }
    void OnBattleOutcome(bool isWon) override { Outcomes.push_back(isWon); }

    std::vector<Playing> _playing;
    // The fixed seed gives every new screen the same row of durations, so a failing run can be
    // repeated.
    Random _random{1};
};

void ExpectNothingLeftOver(SlowScreen& screen) {
    BattleModel& model = *screen.Battle.Model();
    const PlayerMovesInteractionModel& gate = screen.Playback.Gate().Model;
    EXPECT_FALSE(model.InputLocked());
    // These counters hold the gate shut while something moves. One that is left above 0 would mean
    // a begin without its end.
    EXPECT_THAT((std::array{gate.EnemiesMovement, gate.CameraMovement, gate.TilesMovements,
                            gate.EnemiesReviving, gate.ForcedAttacks, gate.NarrativeSequence, screen.Mood}),
                Each(0));
    EXPECT_EQ(gate.EnemiesOnField, std::ssize(model.EnemyTeam.Active()));
    for (const bool ofPlayer : {true, false}) {
        // Only active characters are compared; the bars of the fallen are not looked at.
        for (const auto* const each : model.GetTeam(ofPlayer).Active()) {
            // Using at() makes a character that was never shown an error instead of an empty set
            // of bars.
            EXPECT_EQ(screen.Shown.at(each), SlowScreen::BarsOf(*each)) << each->Uid();
            auto afflictions = each->StatusEffectsModel().AllEffects();
            // The screen is expected to have been told of afflictions only, so the model's other
            // effects are taken out before the lists are compared, in any order.
            std::erase_if(afflictions, [](const auto& effect) { return !effect->IsAffliction(); });
            EXPECT_THAT(screen.Statuses[each], testing::UnorderedElementsAreArray(afflictions))
                << each->Uid();
        }
    }

    std::map<int, Vector2Int> tiles;
    for (const TilePtr& tile : screen.Battle.Grid().Tiles())
        tiles[tile->Uid()] = tile->Coordinates();
    // Equality of the whole maps finds missing tiles, leftover ones and those in the wrong cell
    // alike.
    EXPECT_TRUE(screen.Tiles == tiles);
}

TEST(Playback, ABattleComesOutAlikeUnseenPlayedPatientlyAndPlayedInHaste) {
    UseSampleDesign();
    RecordedReports reports;
    const auto uids = SampleBattleUids();
    // The seeds go round through the sample battles, and the first seed with a failure is the last
    // one tried.
    for (int seed = 0; seed < 100 && !HasFailure(); ++seed) {
        const std::string& uid = uids[seed % uids.size()];
        SCOPED_TRACE(uid + ", seed " + std::to_string(seed));
        // The reference: the same battle and seed with no playback attached. If showing a battle
        // changed its course, the states compared below would differ.
        BattleController unseen(SampleBattleDesign(), SampleBattleSetup(uid, seed));
        unseen.Start();
        AutoplayToTheEnd(unseen);

        for (const bool isInHaste : {false, true}) {
            SCOPED_TRACE(isInHaste ? "in haste" : "patiently");
            BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
            SlowScreen screen(battle);
            battle.Start();
            battle.SetAutoPlayEnabled(true);
            do {
                // The patient run waits until everything has been played. The hasty one goes on as
                // soon as the board opens, so its next move meets actions that are still running.
                ASSERT_TRUE(screen.PlayUntil([&] {
                    return screen.Playback.IsIdle() || (isInHaste && screen.Playback.CanPlayerMoveOnBoard());
                }));
                if (screen.Playback.IsIdle()) ExpectNothingLeftOver(screen);
                // An idle playback must also allow the next automatic move, unless the battle is
                // over. In haste this need not hold.
                ASSERT_TRUE(isInHaste || battle.Model()->HasBattleEnded() || screen.Playback.CanAutoplay());
            } while (!HasFailure() && battle.AutoplayStep());

            EXPECT_EQ(StateOf(battle), StateOf(unseen));
            // The outcome must have been announced exactly once, not just correctly.
            EXPECT_THAT(screen.Outcomes, ElementsAre(unseen.State().IsWon));
        }
    }
    EXPECT_THAT(reports.Take(), Each(Not(StartsWith("!"))));
}

TEST(Playback, ShowsForcedCastsThatHurtNobodyAndEverybodyWhoComesOrGoes) {
    // "order" makes allies cast "wipe", which only removes gems, so a forced cast without any
    // damage gets played. "call" brings in another foe and "hex" turns the caster's opponents into
    // foes.
    Arena arena(R"({ "AbilityData": [
      { "$like": "once", "uid": "wipe", "$effects": [{ "$t": "DestroyGemEffect", "targetGraph": "@tiles" }] },
      { "$like": "once", "uid": "order", "$effects": [{ "$t": "ForceAbilityEffect", "casterTargetingGraph": "@allies",
        "overrideAbility": true, "ability": "@wipe", "abilityLevel": 1, "abilityType": "PowerMove", "oneTargetPerCaster": false, "attackInParallel": true }] },
      { "$like": "once", "uid": "call", "$effects": [{ "$t": "SpawnCharacterEffect", "spawnCharacterInfoDatas": [{ "character": "@foe",
        "levelFormula": "=1", "gearTierFormula": "=1", "powerMoveAbilityLevelFormula": "=1", "passiveAbilityLevelFormula": "=1" }] }] },
      { "$like": "once", "uid": "hex", "$effects": [{ "$t": "TransformCharacterEffect", "targetGraph": "@opponents", "copyTarget": false, "characterToTransformTo": "@foe" }] },
      { "$like": "once", "uid": "smite", "$effects": [{ "$like": "hit", "$n": 5000 }] }] })");
    SlowScreen screen(arena.Prepare(arena.Setup("duel")));
    arena.Battle().Start();
    // Nothing has been played yet, so the opening still keeps power moves closed.
    EXPECT_FALSE(screen.Playback.CanPlayerActivatePowerMove());

    // The call raises the count from 1 to 2, and neither hex changes it, as a transformed
    // character is no new arrival. The 5000 damage of "smite" then brings it to 0.
    const struct {
        bool ByHero;
        const char* Ability;
        int EnemiesLeft;
    } casts[] = {
        {true, "order", 1}, {false, "call", 2}, {true, "hex", 2}, {false, "hex", 2}, {true, "smite", 0}};
    for (const auto& each : casts) {
        SCOPED_TRACE(each.Ability);
        // The opening or the previous cast has to be over first, or the counts would mix with
        // those of this cast.
        ASSERT_TRUE(screen.PlayToTheEnd());
        arena.Cast(each.ByHero ? arena.Hero() : arena.Enemy(), each.Ability);
        ASSERT_TRUE(screen.PlayToTheEnd());
        ExpectNothingLeftOver(screen);
        EXPECT_EQ(screen.EnemiesLeft, each.EnemiesLeft);
    }
    EXPECT_THAT(screen.Outcomes, ElementsAre(true));
    EXPECT_THAT(arena.Complaints(), IsEmpty());
}

TEST(Playback, AMoveClosesTheGateAtOnceAndAPauseHoldsIt) {
    Arena arena;
    BattleController& battle = arena.Prepare(arena.Setup("practice"));
    SlowScreen screen(battle);
    battle.Start();
    ASSERT_TRUE(screen.PlayToTheEnd());
    ASSERT_TRUE(battle.Swap(battle.FindHint().value()));
    // Asked before a single frame has run: the swap itself must close the gate, or a second move
    // could slip in.
    EXPECT_FALSE(screen.Playback.CanPlayerMoveOnBoard());
    EXPECT_FALSE(screen.Playback.CanPlayerActivatePowerMove());

    arena.Model().BattlePaused = true;
    // While paused, the wait uses up all its frames and fails, which shows that the playback
    // stands still.
    EXPECT_FALSE(screen.PlayToTheEnd());
    arena.Model().BattlePaused = false;
    ASSERT_TRUE(screen.PlayToTheEnd());
    EXPECT_TRUE(screen.Playback.CanPlayerMoveOnBoard());
}

TEST(Playback, TheBoardOpensWhileTheEndOfTheTurnStillPlays) {
    Arena arena;
    BattleController& battle = arena.Prepare(arena.Setup("practice"));
    SlowScreen screen(battle);
    battle.Start();
    for (int move = 0; move < 10; ++move) {
        ASSERT_TRUE(screen.PlayToTheEnd());
        ASSERT_TRUE(battle.Swap(battle.FindHint().value()));
        ASSERT_TRUE(screen.PlayUntil([&] { return screen.Playback.CanPlayerMoveOnBoard(); }));
        // Being idle here would mean that the board opened only with the very end of the turn.
        EXPECT_FALSE(screen.Playback.IsIdle()) << "move " << move;
    }
}

TEST(Playback, TheBoardStaysClosedWhileARaidBossCastsItsPattern) {
    Arena arena(R"({
      "AbilityData": [{ "$like": "once", "uid": "quake", "$effects": [{ "$like": "hit", "$n": 7 }] }],
      "RaidBossPartData": [{ "$like": "part", "uid": "head", "$column": 1, "$health": 90000,
                             "patterns": [{ "turnThreshold": 1, "abilitiesToCast": ["@quake", "@quake", "@quake", "@quake"] }] }],
      "GuildRaidBossProgressionData": [{ "uid": "raid", "tiers": [{ "raidBossData": "@boss", "preBattleData": {} }] }],
      "RaidBossData": [{ "$like": "somebody", "uid": "boss", "livingWorldSprite": "&x:x", "parts": ["@head"] }] })");
    BattleController& battle = arena.Prepare(arena.Setup("raid", {"hero"}, 90000));
    SlowScreen screen(battle);
    battle.Start();
    ASSERT_TRUE(screen.PlayToTheEnd());
    ASSERT_TRUE(battle.Swap(battle.FindHint().value()));
    // The rules have settled all four casts within the swap, before any frame: 1000 - 28 leaves
    // 972. The screen catches up below, and the board may open only once it shows 972 too.
    ASSERT_EQ(arena.Hero().Health().Current(), 1000 - 4 * 7);
    ASSERT_TRUE(screen.PlayUntil([&] { return screen.Playback.CanPlayerMoveOnBoard(); }));
    EXPECT_EQ(screen.Shown[&arena.Hero()].Health, 1000 - 4 * 7);
}

TEST(Playback, EffectsOutsideOfAnyCastAreShownOneAfterTheOther) {
    Arena arena;
    SlowScreen screen(arena.Prepare(arena.Setup("duel")));
    arena.Battle().Start();
    ASSERT_TRUE(screen.PlayToTheEnd());
    const Rules::BattleState& battle = arena.State();
    // Holds an effect scope open while it changes the health and reports it. Without Tell the
    // model would change and the screen would never hear of it.
    const auto weaken = [&](IBattleCharacterModel& target) {
        const HealEffect record;
        const auto effect = battle.Open(Scopes::Effect{record});
        target.Health().Set(7);
        battle.Tell(Facts::HealthSet{target});
    };
    {
        // The scopes close at the end of this block, the trigger before the command, so both
        // effects are fully recorded before the first frame is played.
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        weaken(arena.Hero());
        const auto trigger = battle.Open(Scopes::Trigger{TriggerType::OnCast, true});
        weaken(arena.Enemy());
    }

    ASSERT_TRUE(screen.PlayUntil([&] { return screen.Shown[&arena.Hero()].Health == 7; }));
    // The hero's bar has already fallen while the enemy's has not, so the two updates do not run
    // side by side.
    EXPECT_NE(screen.Shown[&arena.Enemy()].Health, 7);
    const auto updates =
        GetAllSubActions(screen.Playback.Sequencer().Roots().at(0), FeedbackOf<UpdateHealthAction>);
    // Both updates belong to the first root action, although the second was made inside a trigger.
    EXPECT_THAT(updates, SizeIs(2));
    ASSERT_TRUE(screen.PlayToTheEnd());
    ExpectNothingLeftOver(screen);
}

TEST(BattleActions, CompositesAreAsFarAsTheirKindSays) {
    using enum Completion;
    const struct {
        ActionPtr (*Join)(Actions, Completion);
        Completion How;
        // Strict composites ignore soft completion and keep running until the parts they wait for
        // are completed. Soft ones pass it on once both parts have it, the race already with the
        // first.
        std::array<State, 3> Expected;  // first soft-completed; both; first completed
    } cases[] = {
        {Sequential, Soft, {State::Running, State::SoftCompleted, State::SoftCompleted}},
        {Sequential, Strict, {State::Running, State::Running, State::Running}},
        {Parallel, Soft, {State::Running, State::SoftCompleted, State::SoftCompleted}},
        {Monitored, Strict, {State::Running, State::Running, State::Running}},
        {RaceParallel, Soft, {State::SoftCompleted, State::SoftCompleted, State::Completed}},
        {RaceMonitored, Strict, {State::Running, State::Running, State::Completed}},
    };
    for (const auto& each : cases) {
        const auto first = std::make_shared<BattleAction>(), second = std::make_shared<BattleAction>();
        // The null between the two parts has to be skipped without holding up the second.
        const ActionPtr both = each.Join({first, nullptr, second}, each.How);
        const auto process = [&] { return both->Process(), both->CurrentState(); };
        EXPECT_EQ(process(), State::Running);
        // Only the two parallel kinds start the second part together with the first.
        EXPECT_EQ(second->CurrentState() == State::Running,
                  each.Join == Parallel || each.Join == RaceParallel);

        first->SoftComplete();
        EXPECT_EQ(process(), each.Expected[0]);
        second->SoftComplete();
        EXPECT_EQ(process(), each.Expected[1]);
        first->Complete();
        EXPECT_EQ(process(), each.Expected[2]);
        second->Complete();
        // A race that was decided earlier must stay completed when its other part ends as well.
        EXPECT_EQ(process(), State::Completed);
    }
}

TEST(BattleActions, OneThatFailsHoldsUpNothing) {
    RecordedReports reports;
    int runs = 0;
    const ActionPtr both = Sequential(
        {ExecuteAction([] { throw InvalidOperationException("gone"); }), ExecuteAction([&] { ++runs; })});
    // The first step throws. It must count as finished and be reported, so that after two rounds
    // the second step has run, and only once.
    both->Process();
    both->Process();
    EXPECT_EQ(runs, 1);
    EXPECT_THAT(reports.Take(), Contains(StartsWith("!A battle action failed")));
}

}  // namespace
}  // namespace Havrel
