#pragma once

#include <string>
#include <vector>

#include "data/CharacterStatType.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// By the attack stat of each colour. One that is missing counts as 0.
using AttackByColor = OrderedDictionary<CharacterStatType, int>;
/// The same, before and after what a battle does to it.
using ModifiedAttackByColor = OrderedDictionary<CharacterStatType, std::pair<int, int>>;

/// The five attack values in a row, each below its gem.
class ColorStats final : public Component {
public:
    static void Build(Builder<ColorStats>& ui);

    void Setup(const AttackByColor& attacks) const;
    void SetupAttackWithStatModifications(const ModifiedAttackByColor& attacks) const;

    /// The base value, and the difference in the colour of its worth.
    static std::string GetStatStringValue(int baseValue, int modifiedValue);

private:
    std::vector<Wired<Label>> _attacks;
};

}  // namespace Havrel
