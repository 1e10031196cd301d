#pragma once

#include <string_view>

#include "data/pseudo-enums/PseudoEnumConverter.h"

namespace Havrel {

/// What an attack costs.
inline constexpr std::string_view PvpEnergyUid = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_PvP);

}  // namespace Havrel
