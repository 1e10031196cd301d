#include <benchmark/benchmark.h>
#include <optional>

#include "engine/drawing/FramePainter.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

namespace Havrel {

namespace {

/// Frames of autoplayed moves, with their cascades, casts and enemy turns. A battle that ends is begun anew.
template <class Measure>
void ForEachFrame(benchmark::State& state, Measure measure) {
    std::optional<BattleOnScreen> game;
    for (auto _ : state) {
        state.PauseTiming();
        if (!game || (game->Playback.IsIdle() && !game->Battle.AutoplayStep())) {
            game.emplace("battle-carnival", 3).Settle();
            game->Battle.AutoplayStep();
        }
        measure(*game);
    }
}

void StepBattle(benchmark::State& state) {
    ForEachFrame(state, [&](BattleOnScreen& game) {
        state.ResumeTiming();
        game.Player.Step();
    });
}
BENCHMARK(StepBattle)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void DrawBattle(benchmark::State& state) {
    FramePainter painter;
    ForEachFrame(state, [&](BattleOnScreen& game) {
        game.Player.Step();
        state.ResumeTiming();
        benchmark::DoNotOptimize(&painter.Paint());
    });
}
BENCHMARK(DrawBattle)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace Havrel
