/*
 * Puts the targets of one input into a new order, by a measured key, reversed or at random. The
 * keyed sorters measure each character once, sort ascending and write a CharacterList, while
 * reversing and shuffling copy the items as they are into a GenericList. That difference matters
 * later: the final immunity check looks only at a CharacterList, and set comparisons treat one as
 * a single element.
 */
#include <algorithm>

#include "battle/rules/targeting/TargetNode.h"
#include "data/AfflictionsCountSorterData.h"
#include "data/CharacterStatSorterData.h"
#include "data/InvertSorterData.h"
#include "data/ShuffleSorterData.h"
#include "data/colors/ColorWheel.h"
#include "data/targeting/TargetingIds.h"
#include "support/random/Shuffle.h"

namespace Havrel::Rules {
namespace {

using Kind = TargetValue::Kind;
using Keyed = std::pair<float, Character*>;

/// Equal keys keep their order, except among three: which of those comes first is part of the balance.
void Sort(std::vector<Keyed>& list) {
    const auto order = [&](std::size_t first, std::size_t second) {
        // The strict comparison leaves equal keys unswapped, which keeps the insertion sort below
        // stable.
        const bool isWrong = list[second].first < list[first].first;
        if (isWrong) std::swap(list[first], list[second]);
        return isWrong;
    };
    // With keys 2, 2, 1 for A, B, C, the second step swaps A and C, and the result is C, B, A: the
    // equal pair has changed places. A stable sort would give C, A, B and so other targets.
    if (list.size() == 3) {
        order(0, 1);
        order(0, 2);
        order(1, 2);
        return;
    }
    for (std::size_t next = 1; next < list.size(); ++next) {
        for (std::size_t at = next; at > 0 && order(at - 1, at);)
            --at;
    }
}

template <class KeyOf>
void SortCharacters(const TargetNode& node, KeyOf keyOf) {
    const TargetValue& input = node.Input(TargetingIds::SorterInputPort);
    auto keyed = ListPool<Keyed>::Get();
    for (const Target& target : input.Items) {
        // Targets without a character, such as tiles, drop out here. Keys are taken in input order
        // and only once, so any random draws behind a stat don't depend on how the sort compares.
        if (target.Character) keyed.emplace_back(keyOf(*target.Character), target.Character);
    }
    Sort(keyed);

    // Nothing stays Nothing, but an input whose items all dropped out gives an empty
    // CharacterList.
    auto& sorted = node.Output.Become(input.Is == Kind::Nothing ? Kind::Nothing : Kind::CharacterList);
    for (const auto& [key, character] : keyed)
        sorted.push_back({character});
}

void SortByStat(const TargetNode& node) {
    const auto& sorter = node.As<CharacterStatSorterData>();
    SortCharacters(node, [&](const Character& character) {
        // With PrimaryColorAttack the stat follows each character's own color, so one list may be
        // ordered by different stats.
        const CharacterStatType stat = sorter.ColorAttackStat == ColorAttackStatType::PrimaryColorAttack
                                           ? GetColorCharacterStatType(character.Color())
                                           : sorter.CharacterStat;
        return MeasureStat(character, stat, sorter.UseCurrentValue, sorter.UseCurrentOverMax,
                           node.Draws.Stats);
    });
}

void SortByAfflictions(const TargetNode& node) {
    const auto& sorter = node.As<AfflictionsCountSorterData>();
    SortCharacters(node, [&](const Character& character) {
        return static_cast<float>(GetAfflictionsCount(character, sorter.CheckBuffs, sorter.CheckDebuffs));
    });
}

std::vector<Target>& CopyInput(const TargetNode& node) {
    const TargetValue& input = node.Input(TargetingIds::SorterInputPort);
    // The input is copied, not changed in place, because other nodes may read the same slot. A
    // Grid turns into a GenericList here, so operators then see its tiles one by one.
    return node.Output.Become(input.Is == Kind::Nothing ? Kind::Nothing : Kind::GenericList) = input.Items;
}

void Invert(const TargetNode& node) { std::ranges::reverse(CopyInput(node)); }
// This draws from the same source as the shuffling of the teams, so each use shifts the order
// draws that follow.
void ShuffleItems(const TargetNode& node) { Shuffle(CopyInput(node), node.Draws.Order); }

}  // namespace

NodeProcessor FindSorter(const RecordType& kind) {
    if (&kind == &CharacterStatSorterData::WireType) return SortByStat;
    if (&kind == &AfflictionsCountSorterData::WireType) return SortByAfflictions;
    if (&kind == &InvertSorterData::WireType) return Invert;
    return &kind == &ShuffleSorterData::WireType ? ShuffleItems : nullptr;
}

}  // namespace Havrel::Rules
