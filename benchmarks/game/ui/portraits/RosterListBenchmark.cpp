/*
 * Times a change of order in a roster list, from the sort to the frame that shows it. The setup
 * makes 200 characters, gives the list an action that binds a card to a character, and runs some
 * rounds to warm up. Each round then sorts and filters a copy of the characters, hands it to the
 * list and steps one frame. The action counts the cards it binds, which shows how much of the list
 * a round touches.
 */
#include <algorithm>
#include <benchmark/benchmark.h>

#include "data/ResourceState.h"
#include "game/ui/portraits/lists/CharacterSelection.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/CharacterSort.h"
#include "models/roster/RosterModel.h"
#include "models/roster/RosterTags.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

namespace {

/// What a change of order does to a roster of 200: sort, filter, and bind the cells in sight.
void SortFilterAndRebind(benchmark::State& state) {
    Stage stage;
    const IDatabaseService& database = SampleContent().Design();
    RosterModel roster(&database);
    roster.SetConfigs();
    const auto kinds = CharacterDataWrapper::CreateCharacterDataWrappers(database);
    std::vector<RosterModel::Character> all;
    for (std::size_t number = 0; number < 200; ++number) {
        const auto own = std::make_shared<CharacterState>();
        own->Recruited = true;
        // Levels run from 1 to 40 and start over: number 39 has level 40, number 40 has level 1.
        // The kinds repeat in the same way when there are fewer than 200.
        own->Level = 1 + static_cast<int>(number % 40);
        own->GearItemsEquipped.resize(6);
        all.push_back(std::make_shared<RosterCharacterModel>(kinds[number % kinds.size()], own, &database));
        roster.ApplyStateData(all.back()->Uid(), own);
    }
    ResourceModel resources(&database);
    resources.Initialize(std::make_shared<ResourceState>(), roster, StrongholdRosterModel(&database));
    PlayerInfoModel player(&database, &resources);
    stage.Provide(&player);

    using List = CharacterSelection<CharacterPortraitRoster>;
    List& list = *stage.Show([](const Node::Box& ui) { ui.Screen().ScrollGrid(3).With<List>(); })
                      .GetComponentInChildren<List>();
    int bound = 0;
    list.SetOnIndexVisibleAction([&](const RosterModel::Character& character, CharacterPortraitRoster& card) {
        card.ResetView();
        card.Initialize(character, resources, &roster, false);
        ++bound;
    });
    list.InitVirtualCanvas();

    // The faction comes from a character of the list, so the filter doesn't ask for one that
    // nobody has.
    const FactionTag filter(all.front()->Data()->Faction());
    bool isDescending = false;
    const auto refresh = [&] {
        // The order flips at each call, beginning with Power, so no round gets the order that the
        // last one left.
        const auto& sort = CharacterSort::GetCharacterSorting((isDescending = !isDescending)
                                                                  ? CharacterSortingStrategy::Power
                                                                  : CharacterSortingStrategy::PowerLow);
        // A copy, since the filter changes the list it is given and the next round needs all 200
        // again.
        auto shown = all;
        // Stable, so characters that the sort holds equal keep their order in the full list.
        std::ranges::stable_sort(shown,
                                 [&](const auto& left, const auto& right) { return sort(*left, *right); });
        filter.Filter(shown);
        list.UpdateCharacters(shown);
        list.SetData();
        stage.Player.Step();
    };
    // The first rounds make the cells and load their pictures.
    for (int round = 0; round < 20; ++round)
        refresh();
    // The cards bound while warming up must not count.
    bound = 0;
    for (auto _ : state)
        refresh();
    // The library divides it by the number of rounds: 1,200 cards in 100 rounds show as 12.
    state.counters["cells"] = benchmark::Counter(bound, benchmark::Counter::kAvgIterations);
}
BENCHMARK(SortFilterAndRebind)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Havrel
