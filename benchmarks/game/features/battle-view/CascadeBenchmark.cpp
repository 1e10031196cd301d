/*
 * Times the frames in which a battle shows a long cascade, separately for stepping the game and
 * for drawing it. FindSeed first plays battles by the rules alone until one gives a cascade of the
 * wanted length. ForEachFrame then replays that seed on screen, starting a new battle whenever the
 * last has been shown to its end. Both depend on AgainstFive and PlantColourBomb giving the same
 * battle for the same seed.
 */
#include <benchmark/benchmark.h>
#include <chrono>
#include <optional>

#include "battle/rules/BattleState.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "engine/drawing/FramePainter.h"
#include "game/features/battle-view/board/GridView.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

namespace Havrel {

namespace {

constexpr Vector2Int Middle{3, 2};
// The number that the last cascade must have, exactly: FindSeed passes over longer ones as well as
// shorter ones.
constexpr int Steps = 5;

BattleSetup AgainstFive(int seed) {
    UseSampleDesign();
    // The battle and its phase are copied before they're changed, so that the sample design keeps
    // its own.
    const auto data = std::make_shared<BattleData>(*SampleContent().Design().Get<BattleData>("battle-thugs"));
    const auto phase = std::make_shared<PhaseData>(*data->PhasesData.front());
    // Copied by value before the list is cleared, as it's the model for all five enemies.
    const BattleEnemyData thug = *phase->Enemies.front();
    phase->PhaseType = PhaseType::Static;
    phase->Enemies.clear();
    for (const auto& [row, column] : {std::pair{1, 1}, {1, 4}, {2, 0}, {2, 3}, {2, 6}}) {
        const auto enemy = std::make_shared<BattleEnemyData>(thug);
        enemy->Row = row;
        enemy->Column = column;
        enemy->HpMultiplier = 50;
        phase->Enemies.push_back(enemy);
    }
    // The changed phase is the only one, whatever the sample battle had.
    data->PhasesData = {phase};
    BattleSetup setup = SampleBattleSetup("battle-thugs", seed);
    setup.Data = std::make_shared<BattleDataWrapper>(data, SampleContent().Design(), BattleType::Simulation);
    return setup;
}

TilePtr PlantColourBomb(BattleController& battle) {
    const TilePtr old = battle.Grid()[Middle];
    // The bomb takes over the uid of the tile it replaces, by which ForEachFrame has its visuals
    // reset.
    const TilePtr bomb = old->Replacement(ColorMatchTile, old->Uid(), ColorType::Red, TileType::Color);
    battle.State().Board.TileGrid.Place(bomb, Middle);
    return bomb;
}

/// The first with which the bomb sets off a cascade of so many steps.
int FindSeed() {
    struct : IBattleListener {
        void On(const BattleFact&) override {}
        void Begin(const BattleScope& scope) override {
            if (const auto* const cascade = std::get_if<Scopes::Cascade>(&scope)) Last = cascade->Number;
        }
        int Last = 0;
    } counter;
    for (int seed = 0; seed < 10'000; ++seed) {
        BattleController battle(SampleBattleDesign(), AgainstFive(seed));
        battle.Start();
        // Added after the start, so that only what follows counts. The counter is declared outside
        // the loop and so outlives each battle that refers to it.
        battle.AddListener(counter);
        PlantColourBomb(battle);
        if (battle.Tap(Middle) && counter.Last == Steps) return seed;
    }
    // Stops the benchmark rather than measure some other cascade.
    throw std::runtime_error("No seed gives such a cascade.");
}

/// The frames from the tap on the bomb until all has been shown, again and again in a new battle. `measure`
/// tells when what counts of a frame has begun.
template <class Measure>
void ForEachFrame(benchmark::State& state, Measure measure) {
    using Clock = std::chrono::steady_clock;
    const int seed = FindSeed();
    std::optional<BattleOnScreen> game;
    std::chrono::duration<double, std::micro> worst{};
    for (auto _ : state) {
        // Timing stays paused until `measure` resumes it, so setting up a battle is never counted.
        // A `measure` that didn't resume would leave its frame out of the result.
        state.PauseTiming();
        if (!game || game->Playback.IsIdle()) {
            game.emplace(AgainstFive(seed)).Settle();
            const TilePtr bomb = PlantColourBomb(game->Battle);
            // The bomb was placed in the state of the rules only, so the view has to be told. The
            // two steps that follow let this routine run before the tap.
            RuntimeHook::StartCoroutine(game->Scene.GetGridView().ResetTileVisuals(bomb, bomb->Uid()));
            game->Player.Step(2);
            game->Battle.Tap(Middle);
        }
        const auto begin = measure(*game);
        // The library reports an average, which would hide a single slow frame, so the longest is
        // kept by a clock of its own. The type is spelled out because the clock's difference has
        // another one, which is converted to microseconds.
        worst = std::max<decltype(worst)>(worst, Clock::now() - begin);
    }
    state.counters["worst frame, us"] = worst.count();
}

void StepCascade(benchmark::State& state) {
    ForEachFrame(state, [&](BattleOnScreen& game) {
        state.ResumeTiming();
        // Taken right after timing resumes, so that the average and the worst frame cover the same
        // work.
        const auto begin = std::chrono::steady_clock::now();
        game.Player.Step();
        return begin;
    });
}
// With a fixed count the library doesn't run the function repeatedly to find one, which would
// search for the seed each time. The worst of equally many frames can also be compared between
// runs.
BENCHMARK(StepCascade)->Iterations(2000)->Unit(benchmark::kMicrosecond);

/// Pictures that are painted when they are first drawn count, too.
void DrawCascade(benchmark::State& state) {
    FramePainter painter;
    ForEachFrame(state, [&](BattleOnScreen& game) {
        // Stepped while timing is still paused, so that only the painting counts.
        game.Player.Step();
        state.ResumeTiming();
        const auto begin = std::chrono::steady_clock::now();
        benchmark::DoNotOptimize(&painter.Paint());
        return begin;
    });
}
BENCHMARK(DrawCascade)->Iterations(2000)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace Havrel
