/*
 * Times battles built, started and played to their end, on one thread and then on eight. The teams
 * are prepared before timing; each iteration copies one and gives it a new seed.
 */
#include <benchmark/benchmark.h>

#include "data/logging/CrashReporter.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {
namespace {

struct SilentReporter final : CrashReporter {
    void Log(std::string_view) noexcept override {}
    void SetCustomKey(std::string_view, std::string_view) noexcept override {}
    void LogException(const std::exception_ptr&) noexcept override {}
};

/// Five heroes with passives against three waves, on autoplay, with the set-up.
void WholeBattles(benchmark::State& state) {
    constexpr int Teams = 12;
    constexpr int MaxSteps = 200;
    static SilentReporter reporter;
    // A static is initialised once even when eight threads arrive together: the others wait until
    // the reporter is installed and the design in use.
    [[maybe_unused]] static const bool isReady = (CrashReporter::Install(&reporter), UseSampleDesign(), true);

    std::vector<BattleSetup> setups;
    for (int team = 0; team < Teams; ++team) {
        for (BattleCharacterBuild& hero :
             setups.emplace_back(SampleBattleSetup("battle-foreman", team)).Heroes)
            hero.Strength.Level = 1;
    }

    // Threads start a million apart, so seeds don't overlap for up to a million iterations each.
    // Thread 2 begins with 2,000,001, which picks team 2,000,001 % 12 = 9.
    int seed = state.thread_index() * 1'000'000;
    double steps = 0;
    for (auto _ : state) {
        BattleSetup setup = setups[++seed % Teams];
        setup.Seed = seed;
        BattleController battle(SampleBattleDesign(), std::move(setup));
        battle.Start();
        steps += AutoplayToTheEnd(battle, MaxSteps);
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["steps"] = benchmark::Counter(steps, benchmark::Counter::kAvgIterations);
}
BENCHMARK(WholeBattles)->Threads(1)->Threads(8)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
