/*
 * Walks the component tree on behalf of main items and components alike, to add up fees and try
 * out crafting. The components call back into the same functions for their own parts.
 */
#include "models/resources/EquippableItemModel.h"

#include <algorithm>

#include "data/EquipableItemResource.h"
#include "data/database/UidOf.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/CraftingSimulationItemResources.h"
#include "models/resources/ResourceModel.h"
#include "support/text/Numbers.h"

namespace Havrel {

const std::string& EquippableItemModel::Uid() const { return UidOf(*_data); }

std::int64_t EquippableItemModel::GetOwnedAmount() const { return _resources->GetResourceAmount(Uid()); }

// A fee of 100 plus 2 components at 50 each makes 200. Adding in double keeps large sums from
// wrapping before the cast to int.
int EquippableItemModel::GetCraftingCost() const {
    double cost = _data->SoftCashCraftingCost;
    for (const auto& component : _components)
        cost += static_cast<double>(component->GetCraftingCost()) * component->ComponentAmount();
    return SaturatingCast<int>(cost);
}

int EquippableItemModel::GetDepth(int currentDepth) const {
    for (const auto& component : _components)
        currentDepth = std::max(currentDepth, component->GetDepth(currentDepth) + 1);
    return currentDepth;
}

// A failed attempt doesn't give back what it took, so whoever started it must undo the stock or
// use a copy.
bool EquippableItemModel::CraftFromComponents(std::int64_t amount, CraftingSimulationItemResources& stock,
                                              CraftingTotals& totals) const {
    bool isCraftable = true;
    for (const auto& component : _components)
        isCraftable &= component->InternalSimulateCrafting(amount, stock, totals);
    return isCraftable;
}

}  // namespace Havrel
