/*
 * Merges, cuts, compares or picks between the inputs of one graph node and leaves the result in
 * its Output as a GenericList. FindOperator turns a record type into the function that a graph
 * step stores and the processor calls later. The functions keep no state of their own. They may
 * fill Output while still reading inputs, because a step links only to input ports and to steps
 * before it, so the slots never overlap.
 */
#include <algorithm>

#include "battle/rules/targeting/TargetNode.h"
#include "data/ClampOperatorData.h"
#include "data/CombineOperatorData.h"
#include "data/CountConditionOperatorData.h"
#include "data/ExceptOperatorData.h"
#include "data/IntersectOperatorData.h"
#include "data/PercentChancesOperatorData.h"
#include "data/targeting/TargetingIds.h"

namespace Havrel::Rules {
namespace {

using Kind = TargetValue::Kind;
using Elements = std::span<const Target>;

constexpr Target Opaque[1]{};

/// The board is one element to an operator, and none that can be aimed at.
Elements ElementsOf(const TargetValue& value) {
    return value.Is == Kind::Grid ? Elements(Opaque) : value.Items;
}

/// Where operators compare, a character list is such an element, too.
Elements SetOf(const TargetValue& value) {
    return value.Is == Kind::CharacterList ? Opaque : ElementsOf(value);
}

bool Contains(Elements elements, const Target& target) {
    return std::ranges::find(elements, target) != elements.end();
}

void AddDistinct(std::vector<Target>& list, Elements elements) {
    for (const Target& target : elements) {
        if (!Contains(list, target)) list.push_back(target);
    }
}

void Combine(const TargetNode& node) {
    auto& combined = node.Output.Become(Kind::GenericList);
    for (std::size_t port = 0; port < node.InputSlots.size(); ++port)
        AddDistinct(combined, ElementsOf(node.Input(port)));
}

/// A maximum of 0 is no limit, unless the first input is empty.
void Clamp(const TargetNode& node) {
    // Duplicates go before the cut, so {A, B} and {B, C} with a maximum of 2 become {A, B, C} and
    // then {A, B}. A negative maximum never limits.
    Combine(node);
    const int most = node.As<ClampOperatorData>().MaxCount;
    const bool limits = most > 0 || (most == 0 && ElementsOf(node.Input(0)).empty());
    if (limits && std::ssize(node.Output.Items) > most) node.Output.Items.resize(most);
}

template <bool KeepsShared>
void CompareSets(const TargetNode& node) {
    auto& kept = node.Output.Become(Kind::GenericList);
    const Elements first = KeepsShared ? SetOf(node.Input(0)) : ElementsOf(node.Input(0));
    // With a single input slot there is nothing to compare, so the list passes through with its
    // duplicates.
    if (node.InputSlots.size() == 1) return kept.assign(first.begin(), first.end());
    // A second input that holds Nothing empties the result, for the difference as well as for the
    // intersection.
    if (node.Input(1).Is == Kind::Nothing) return;

    AddDistinct(kept, first);
    const Elements second = SetOf(node.Input(1));
    std::erase_if(kept, [&](const Target& target) {
        // An element without character and tile never counts as shared: the difference keeps it
        // and the intersection drops it. For {A, B} against {B}, the difference leaves {A} and the
        // intersection {B}.
        return (target != Target() && Contains(second, target)) != KeepsShared;
    });
}

void Choose(const TargetNode& node, bool passes) {
    const int port = passes ? TargetingIds::ConditionThenInputPort : TargetingIds::ConditionElseInputPort;
    AddDistinct(node.Output.Become(Kind::GenericList), ElementsOf(node.Input(port)));
}

void ChooseByCount(const TargetNode& node) {
    const auto& condition = node.As<CountConditionOperatorData>();
    auto& tested = node.Output.Become(Kind::GenericList);
    // Output serves as scratch space for counting distinct elements. Its size is read before
    // Choose takes the same list over for the result.
    AddDistinct(tested, ElementsOf(node.Input(TargetingIds::ConditionIfInputPort)));
    Choose(node, Compare(static_cast<double>(tested.size()), condition.Comparison, condition.Count));
}

void ChooseByChance(const TargetNode& node) {
    Choose(node,
           node.Draws.Chance.NextDouble() * 100 <= node.As<PercentChancesOperatorData>().ChancesOfPassing);
}

}  // namespace

NodeProcessor FindOperator(const RecordType& kind) {
    const std::pair<const RecordType*, NodeProcessor> operators[] = {
        {&CombineOperatorData::WireType, Combine},
        {&ClampOperatorData::WireType, Clamp},
        {&ExceptOperatorData::WireType, CompareSets<false>},
        {&IntersectOperatorData::WireType, CompareSets<true>},
        {&CountConditionOperatorData::WireType, ChooseByCount},
        {&PercentChancesOperatorData::WireType, ChooseByChance},
    };
    for (const auto& [type, process] : operators) {
        // Types are matched by address, so each WireType has to be the one object that records of
        // that kind refer to.
        if (type == &kind) return process;
    }
    return nullptr;
}

}  // namespace Havrel::Rules
