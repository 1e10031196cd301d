/*
 * Compares the project's containers with those of the standard library. The ordered dictionary and
 * the unordered map go through the same three templates: looking up, walking and filling, each
 * with 8, 1,000 and 100,000 entries. The pooled dictionary and the pooled list are timed over
 * borrowing and use, and the pooled list has a plain vector as its counterpart.
 */
#include <benchmark/benchmark.h>
#include <string>
#include <unordered_map>
#include <vector>

#include "support/collections/OrderedDictionary.h"
#include "support/pools/DictionaryPool.h"
#include "support/pools/ListPool.h"

namespace Ovrin {
namespace {

using Ordered = OrderedDictionary<std::string, int>;
using Unordered = std::unordered_map<std::string, int>;

std::vector<std::string> MakeKeys(std::int64_t count) {
    std::vector<std::string> keys;
    // The keys are ID_0, ID_7919, ID_15838 and so on. No two are alike, so a map ends up with as
    // many entries as there are keys.
    for (std::int64_t i = 0; i < count; ++i)
        keys.push_back("ID_" + std::to_string(i * 7919));
    return keys;
}

// The two overloads let one template look up in both maps. The key must be there, since neither
// checks for a miss.
int ValueOf(const Ordered& map, const std::string& key) { return *map.Find(key); }
int ValueOf(const Unordered& map, const std::string& key) { return map.find(key)->second; }

template <class Map>
Map Fill(const std::vector<std::string>& keys) {
    Map map;
    for (const std::string& key : keys) {
        // The two maps are written to in different ways, and only the branch that fits the map is
        // compiled.
        if constexpr (std::is_same_v<Map, Ordered>) {
            map.Set(key, 1);
        } else {
            map[key] = 1;
        }
    }
    return map;
}

template <class Map>
void LookUp(benchmark::State& state) {
    const auto keys = MakeKeys(state.range(0));
    const Map map = Fill<Map>(keys);
    std::size_t at = 0;
    for (auto _ : state) {
        // It jumps about instead of going in order. 7919 shares no factor with 8, 1,000 or
        // 100,000, so each key comes up once before one repeats: with 8 keys the places are 7, 6,
        // 5 and so on down to 0.
        at = (at + 7919) % keys.size();
        benchmark::DoNotOptimize(ValueOf(map, keys[at]));
    }
}

template <class Map>
void Walk(benchmark::State& state) {
    const Map map = Fill<Map>(MakeKeys(state.range(0)));
    for (auto _ : state) {
        int sum = 0;
        // The values are all 1, so the sum is the number of entries. It is there to make the loop
        // read each value.
        for (const auto& [key, value] : map)
            sum += value;
        benchmark::DoNotOptimize(sum);
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

template <class Map>
void FillAnew(benchmark::State& state) {
    const auto keys = MakeKeys(state.range(0));
    // Room isn't reserved in advance, so growth is in the time, and so is destroying the map.
    for (auto _ : state)
        benchmark::DoNotOptimize(Fill<Map>(keys));
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

BENCHMARK(LookUp<Ordered>)->Arg(8)->Arg(1'000)->Arg(100'000);
BENCHMARK(LookUp<Unordered>)->Arg(8)->Arg(1'000)->Arg(100'000);
BENCHMARK(Walk<Ordered>)->Arg(8)->Arg(1'000)->Arg(100'000);
BENCHMARK(Walk<Unordered>)->Arg(8)->Arg(1'000)->Arg(100'000);
BENCHMARK(FillAnew<Ordered>)->Arg(8)->Arg(1'000)->Arg(100'000);
BENCHMARK(FillAnew<Unordered>)->Arg(8)->Arg(1'000)->Arg(100'000);

/// As battles do with the values that their formulas read.
void FillBorrowed(benchmark::State& state) {
    for (auto _ : state) {
        // Borrowed anew in each round and let go at its end, so the time covers both along with
        // the filling.
        auto map = DictionaryPool<std::int64_t, double>::Get();
        for (std::int64_t key = 0; key < state.range(0); ++key)
            map.Set(key, 1);
        benchmark::DoNotOptimize(map);
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(FillBorrowed)->Arg(8)->Arg(70)->Arg(1'000);

void BorrowList(benchmark::State& state) {
    for (auto _ : state) {
        auto list = ListPool<int>::Get();
        list.push_back(1);
        benchmark::DoNotOptimize(list.data());
    }
}
// With eight threads as well as one, to show what borrowing costs when several do it at once.
BENCHMARK(BorrowList)->Threads(1)->Threads(8);

void MakeList(benchmark::State& state) {
    for (auto _ : state) {
        // The vector starts without memory, so each round allocates for the first number and frees
        // it again.
        std::vector<int> list;
        list.push_back(1);
        benchmark::DoNotOptimize(list.data());
    }
}
BENCHMARK(MakeList);

}  // namespace
}  // namespace Ovrin
