#pragma once

#include "data/AbilityType.h"

namespace Havrel {

struct AbilityLevelCost;
struct AbilityLevelCostConfig;

/// What it takes to raise an ability of that type to a level, counted from 1. Beyond the design data it costs
/// nothing.
const AbilityLevelCost& GetAbilityLevelCost(const AbilityLevelCostConfig& config, AbilityType abilityType,
                                            int level);

}  // namespace Havrel
