/*
 * Times a search of the campaign map in a game with far more missions than the sample has. The
 * content is enlarged before the game is built on it, and each iteration refreshes the nodes and
 * then searches them, so both count.
 */
#include <benchmark/benchmark.h>

#include "data/CampaignNodeData.h"
#include "data/LivingWorldLocationData.h"
#include "game/features/locator/LocatorSearch.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

constexpr std::size_t Missions = 1000;

/// The sample game, with the chapters of its first city repeated until there are so many missions.
void Enlarge(GameContent& content) {
    const auto city = std::make_shared<LivingWorldLocationData>(
        *content.Design().Get<LivingWorldLocationData>("map-verrowick"));
    auto& nodes = *city->CampaignNodes;
    // The list grows by one node for each one read, so the index never catches up with its end;
    // after the originals, copies are copied. It only ends if some original has missions.
    for (std::size_t copied = 0, missions = 0; missions < Missions; ++copied) {
        const auto node = std::make_shared<CampaignNodeData>(*nodes[copied]);
        // The number makes each copy's uid distinct.
        node->Uid = "copy-" + std::to_string(copied);
        missions += node->Missions.size();
        nodes.push_back(node);
    }
    content.Design().Set(city);
}

void SearchTheMap(benchmark::State& state) {
    GameContent content(SampleContent().Folder());
    Enlarge(content);
    TestGame game(content);
    game.Start();
    for (auto _ : state) {
        LocatorSearch::UpdateLivingWorldNodes(*AppContext::Binder());
        benchmark::DoNotOptimize(LocatorSearch::FetchCampaignNodes(*AppContext::Binder(), "scrap"));
    }
}
BENCHMARK(SearchTheMap)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Havrel
