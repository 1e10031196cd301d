#pragma once

#include "data/ColorType.h"
#include "data/pseudo-enums/PseudoEnums.h"

// The orders in which the character screens list their filters: whether the first comes before the second.

namespace Havrel {

struct GroupBonusData;

bool ColorTypeComparer(ColorType left, ColorType right) noexcept;
bool FactionComparer(PseudoEnums::Faction left, PseudoEnums::Faction right) noexcept;
/// By their localised names; none comes last.
bool GroupBonusesComparer(const GroupBonusData* left, const GroupBonusData* right);

}  // namespace Havrel
