/*
 * Names the styles and labels of a hit and declares the functions that choose them.
 */
#pragma once

#include <optional>

#include "battle/rules/damage/DamageInfo.h"

namespace Havrel {

// The values index a table of looks, so a new one needs its row in the same place.
enum class NumberKind { Normal, Weak, Strong, Critical, Block, Heal };
enum class LabelKind {
    Strong,
    Weak,
    Critical,
    ImmuneCritical,
    Miss,
    Dodge,
    Block,
    Heal,
    Passive,
    GroupBonus
};

// What a hit shows, if anything.

std::optional<NumberKind> GetNumberDamageIndicator(const DamageInfo& hit) noexcept;
std::string GetNumberDamageText(const DamageInfo& hit);
// Never yields Passive or GroupBonus.
std::optional<LabelKind> GetLabelDamageIndicator(const DamageInfo& hit, bool isGain) noexcept;

}  // namespace Havrel
