/*
 * Looks up the cost of an ability level by type and level, with a shared free cost for whatever
 * the config doesn't cover.
 */
#include "data/abilities/AbilityLevelCosts.h"

#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"

namespace Havrel {

const AbilityLevelCost& GetAbilityLevelCost(const AbilityLevelCostConfig& config, AbilityType abilityType,
                                            int level) {
    const auto* costs = config.AbilityCosts.Find(abilityType);
    if (costs && level >= 1 && level <= std::ssize(**costs)) return *(**costs)[level - 1];

    // Static because the function returns a reference, which must stay valid after the call. It is
    // built once, on first need.
    static const AbilityLevelCost free = [] {
        AbilityLevelCost cost;
        cost.ElementType.Uid = PseudoEnumConverter::GetUid(PseudoEnums::ElementType::CAU_Special_R1);
        return cost;
    }();
    return free;
}

}  // namespace Havrel
