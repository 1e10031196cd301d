#include <benchmark/benchmark.h>

#include "game/features/pvp/hub/PvpCasualRewardTrackPanel.h"
#include "tests/game/features/pvp/kit/Duellist.h"

namespace Havrel {
namespace {

struct Visitor : Duellist {
    void TestBody() override {}
};

/// From the main hub to the track of 250 tiers, with all frames on the way.
void OpenTheHub(benchmark::State& state) {
    Visitor visitor;
    visitor.StartWithTrophies(5000);
    for (auto _ : state) {
        visitor.OpenPvp();
        state.PauseTiming();
        const auto* const track =
            visitor.Play().Get("PvpCasualRewardTrackPanel").GetComponent<PvpCasualRewardTrackPanel>();
        state.counters["tiers"] = static_cast<double>(track->Entries.size());
        state.counters["row objects"] = static_cast<double>(track->UnpooledEntries().size());
        visitor.Play().Back();
        visitor.WaitForHub();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenTheHub)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
}  // namespace Havrel
