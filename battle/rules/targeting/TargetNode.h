#pragma once

#include <span>

#include "battle/rules/targeting/TargetProcessorInput.h"
#include "battle/rules/targeting/TargetValue.h"
#include "data/ComparisonOperator.h"

namespace Ovrin {
class RecordType;
}

namespace Havrel {
class IDatabaseService;
struct TargetingNodeData;
}  // namespace Havrel

namespace Havrel::Rules {

/// One node of a graph while it runs.
struct TargetNode {
    template <class Data>
    const Data& As() const noexcept {
        return static_cast<const Data&>(Record);
    }

    /// `Nothing` where nothing is linked.
    const TargetValue& Input(std::size_t port) const noexcept {
        static const TargetValue nothing;
        return port < InputSlots.size() && InputSlots[port] >= 0 ? Values[InputSlots[port]] : nothing;
    }

    const TargetingNodeData& Record;
    std::span<const int> InputSlots;
    std::size_t FirstLinkedPort;
    std::span<const TargetValue> Values;
    TargetValue& Output;
    /// Only filters have this second output.
    TargetValue& Rejected;
    const TargetDraws& Draws;
    const IDatabaseService& Database;
};

using NodeProcessor = void (*)(const TargetNode& node);

// Each gives null for a kind of node that isn't of its family.
NodeProcessor FindFilter(const RecordType& kind);
NodeProcessor FindSorter(const RecordType& kind);
NodeProcessor FindOperator(const RecordType& kind);

bool Compare(double left, ComparisonOperator comparison, double right) noexcept;

/// A stat as filters and sorters measure it. Of the three that have a gauge they may ask how full it is.
float MeasureStat(const Character& character, CharacterStatType stat, bool useCurrentValue,
                  bool useCurrentOverMax, Random* random);

/// With neither buffs nor debuffs asked for, it counts the effects that are neither.
int GetAfflictionsCount(const Character& character, bool checkBuffs, bool checkDebuffs) noexcept;

}  // namespace Havrel::Rules
