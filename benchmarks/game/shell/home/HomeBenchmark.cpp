/*
 * Times three costs of the hub in a whole game: a frame in which nothing happens, building the
 * home again, and counting the roster's badge. Each benchmark starts its own game, and that start
 * is outside the measured loop.
 */
#include <benchmark/benchmark.h>

#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "models/notifications/IBadges.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "tests/app/kit/TestGame.h"
#include "tests/kit/Allocations.h"

namespace Havrel {
namespace {

/// Without drawing.
void IdleFrameInTheHub(benchmark::State& state) {
    TestGame game;
    game.Start();
    // The wait comes before the first count, so what is allocated while the hub settles stays out
    // of the result.
    game.Play().Wait(3);
    const std::size_t before = AllocationCount();
    for (auto _ : state)
        game.Frames().Step(Driver::FrameSeconds);
    // The sum over all 1,000 frames, not the number per frame: 2,000 here means two in each.
    state.counters["allocations"] = static_cast<double>(AllocationCount() - before);
}
BENCHMARK(IdleFrameInTheHub)->Unit(benchmark::kMicrosecond)->Iterations(1000);

/// As after every battle, with the frames of the transition.
void BuildHomeAnew(benchmark::State& state) {
    TestGame game;
    game.Start();
    for (auto _ : state) {
        // The wait below ends only when this handle reads as empty, which tells that the old home
        // is gone. Without that test, the old controller could meet the other conditions at once.
        const auto before = AHomeContext::Current();
        game.Get<IContextSwitches>()->ReturnFromCinematicContext();
        game.Play().WaitUntil("the new home is there", [&] {
            const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
            return !before && ways && ways->CurrentContext() && !ways->IsLoading();
        });
    }
}
BENCHMARK(BuildHomeAnew)->Unit(benchmark::kMillisecond)->Iterations(20);

/// It is worked out at every change of the resources. The rate is that of recruited characters.
void RosterBadge(benchmark::State& state) {
    TestGame game;
    game.Start();
    const auto badges = AHomeContext::TryGet<IBadges>();
    const auto recruited =
        std::ranges::count_if(game.Get<RosterModel>()->CharacterModels(),
                              [](const auto& entry) { return entry.second->IsRecruited(); });
    for (auto _ : state)
        benchmark::DoNotOptimize(badges->Count(Badge::Roster));
    // With 50 recruited characters, 1,000 counts of the badge make 50,000 items.
    state.SetItemsProcessed(state.iterations() * recruited);
}
BENCHMARK(RosterBadge)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
