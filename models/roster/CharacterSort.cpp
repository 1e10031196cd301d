/*
 * Builds one table from sorting strategy to a chain of comparisons, and answers lookups, the list
 * of strategies and the step to the next one. The chains are put together from small comparison
 * factories on first use and then shared by all callers. Stepping works on the numeric values of
 * the enum and doesn't consult the table.
 */
#include "models/roster/CharacterSort.h"

#include <algorithm>
#include <compare>

#include "support/collections/OrderedDictionary.h"
#include "support/text/CompareNames.h"

namespace Havrel {
namespace {

using Model = RosterCharacterModel;
using Sort = CompositeSort<Model>;

template <class Value>
Sort::Comparison LowFirst(Value value) {
    return [=](const Model& left, const Model& right) { return value(left) <=> value(right); };
}

// Swaps the operands instead of negating the result, so equal values still compare as equivalent
// and leave the decision to the next comparison.
template <class Value>
Sort::Comparison HighFirst(Value value) {
    return [=](const Model& left, const Model& right) { return value(right) <=> value(left); };
}

std::weak_ordering AToZ(const Model& left, const Model& right) {
    return CompareNames(left.Data()->LocalizedName(), right.Data()->LocalizedName());
}

std::weak_ordering ZToA(const Model& left, const Model& right) { return AToZ(right, left); }

OrderedDictionary<CharacterSortingStrategy, Sort> MakeSortings() {
    using enum CharacterSortingStrategy;
    // True ranks above false, so high first puts recruited characters ahead. It leads each chain
    // below, including those that list low values first.
    const auto recruited = HighFirst([](const Model& each) { return each.IsRecruited(); });
    const auto level = [](const Model& each) { return each.Level(); };
    const auto power = [](const Model& each) { return each.GetPowerRating(); };
    const auto rarity = [](const Model& each) { return each.Data()->Rarity(); };
    const auto tier = [](const Model& each) { return each.GearTier(); };
    // The order within a chain matters: later entries are there to break ties. The low variants
    // reverse just their own key, so equal levels still show the higher power first.
    return {
        {Level, {recruited, HighFirst(level), HighFirst(power), HighFirst(rarity), AToZ}},
        {LevelLow, {recruited, LowFirst(level), HighFirst(power), HighFirst(rarity), AToZ}},
        {Power, {recruited, HighFirst(power), HighFirst(rarity), AToZ}},
        {PowerLow, {recruited, LowFirst(power), HighFirst(rarity), AToZ}},
        {Rarity, {recruited, HighFirst(rarity), HighFirst(power), AToZ}},
        {RarityLow, {recruited, LowFirst(rarity), HighFirst(power), AToZ}},
        {GearTier, {recruited, HighFirst(tier), HighFirst(power), HighFirst(rarity), AToZ}},
        {GearTierLow, {recruited, LowFirst(tier), HighFirst(power), HighFirst(rarity), AToZ}},
        {Alphabetical, {recruited, AToZ}},
        {Unalphabetical, {recruited, ZToA}},
    };
}

// Built once and kept until the program ends, which lets `GetCharacterSorting` hand out references
// into it.
const auto& Sortings() {
    static const auto sortings = MakeSortings();
    return sortings;
}

}  // namespace

std::vector<CharacterSortingStrategy> CharacterSort::AllowedStrategies() {
    std::vector<CharacterSortingStrategy> strategies;
    for (const auto& [strategy, sort] : Sortings())
        strategies.push_back(strategy);
    return strategies;
}

const CompositeSort<RosterCharacterModel>& CharacterSort::GetCharacterSorting(
    CharacterSortingStrategy strategy) {
    return Sortings()[strategy];
}

CharacterSortingStrategy CharacterSort::Next(CharacterSortingStrategy strategy,
                                             std::span<const CharacterSortingStrategy> allowed) {
    // Starting at 1 leaves the current strategy out, so it comes back only when no other is
    // allowed. From `Power` (3) with `Level` and `Power` allowed, step 8 gives 11 % 11 = 0, which
    // is `Level`.
    for (int step = 1; step < SortCount; ++step) {
        const auto next =
            static_cast<CharacterSortingStrategy>((static_cast<int>(strategy) + step) % SortCount);
        if (allowed.empty() || std::ranges::count(allowed, next) > 0) return next;
    }
    return strategy;
}

}  // namespace Havrel
