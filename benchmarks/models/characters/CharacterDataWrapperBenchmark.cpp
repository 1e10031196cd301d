/*
 * Times the stats and the power rating that a character's design data yields for a given level and
 * gear. The database and the wrapper are made once, so the loops measure the calculation alone.
 */
#include <benchmark/benchmark.h>

#include "models/characters/CharacterDataWrapper.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

/// All stats of one character, as a battle reads them when it begins.
void ComputeAllStats(benchmark::State& state) {
    SmallDesign design;
    design.AddHero("hero");
    const CharacterDataWrapper hero(design.Database.Get<CharacterData>("hero"), design.Database);
    const std::vector<bool> gear{true, false};
    for (auto _ : state) {
        // One round is a pass over all stats, not one stat. The cast needs their values to run
        // from 0 without a gap.
        for (int stat = 0; stat < CharacterStatCount; ++stat)
            benchmark::DoNotOptimize(hero.GetComputedStat(static_cast<CharacterStatType>(stat), 3, 2, gear));
    }
}
BENCHMARK(ComputeAllStats);

void RatePower(benchmark::State& state) {
    SmallDesign design;
    design.AddHero("hero");
    const CharacterDataWrapper hero(design.Database.Get<CharacterData>("hero"), design.Database);
    const std::vector<bool> gear{true, false};
    for (auto _ : state)
        benchmark::DoNotOptimize(hero.GetPowerRating({.Level = 3, .GearTier = 2}, gear));
}
BENCHMARK(RatePower);

}  // namespace
}  // namespace Havrel
