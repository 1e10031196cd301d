/*
 * Times two things that a large account makes slow: taking in a reply that changes one resource,
 * and sorting the roster by power. Both work on a player whose gear is made of parts and whose
 * parts are made of raw items, so that one raw item matters to much of the gear.
 */
#include <benchmark/benchmark.h>
#include <optional>
#include <string>
#include <vector>

#include "data/CharacterShardResource.h"
#include "data/DataReference.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/CharacterSort.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

/// 200 characters and 500 items of gear: 350 for slots, made of 100 parts, made of 50 raw ones.
class Veteran : public SmallPlayer {
public:
    Veteran() {
        // The number wraps around at the count, so a recipe can reach past the end: name("raw",
        // 57, 50) is "raw7".
        const auto name = [](const char* kind, int number, int count) {
            return kind + std::to_string(number % count);
        };
        for (int number = 0; number < 50; ++number) {
            AddItem(name("raw", number, 50));
            Held->Resources.Set(name("raw", number, 50), number);
        }
        // Part 40 takes three of raw40, two of raw47 and one of raw9, since 40 + 19 = 59 wraps to
        // 9.
        for (int number = 0; number < 100; ++number)
            AddItem(name("part", number, 100), 10,
                    {{name("raw", number, 50), 3},
                     {name("raw", number + 7, 50), 2},
                     {name("raw", number + 19, 50), 1}});
        for (int number = 0; number < 350; ++number)
            AddItem(name("gear", number, 350), 100,
                    {{name("part", number, 100), 2},
                     {name("part", number + 11, 100), 1},
                     {name("part", number + 37, 100), 1}});

        for (int number = 0; number < 200; ++number) {
            std::vector<std::string> items;
            // Six items in a row for each hero, 1,200 slots over 350 items. Hero 58 begins at 348
            // and so gets gear348, gear349 and gear0 to gear3.
            for (int slot = 0; slot < 6; ++slot)
                items.push_back(name("gear", 6 * number + slot, 350));
            const std::string uid = name("hero", number, 200);
            AddHero(uid, items).Rarity = 1 + number % 5;
            Database.Add<CharacterShardResource>(uid + " shards").Character = DataReference(uid);
            Recruit(uid).Level = 1 + number % 4;
        }
        // It comes last, when the items, the heroes and the amounts held are all in place.
        Start();
    }
};

void ApplyAReplyThatChangesOneComponent(benchmark::State& state) {
    Veteran player;
    // The player starts with 20 of it. Six parts need it: 20 and 70, 13 and 63, 1 and 51.
    const std::optional<AmountsByUid> change = AmountsByUid{{"raw20", 21}};
    for (auto _ : state)
        player.Resources.ApplyResourceChanges(change, ClientContext::None, &player.Armory, &player.Roster,
                                              change);
}
BENCHMARK(ApplyAReplyThatChangesOneComponent)->Unit(benchmark::kMicrosecond);

void SortByPowerWithColdCaches(benchmark::State& state) {
    Veteran player;
    player.Roster.SortingStrategy = CharacterSortingStrategy::Power;
    for (auto _ : state) {
        // The state is applied again before each sort, and the time includes both.
        player.Roster.ApplyStateData(player.Characters);
        player.Roster.SortCharacters();
    }
}
BENCHMARK(SortByPowerWithColdCaches)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
