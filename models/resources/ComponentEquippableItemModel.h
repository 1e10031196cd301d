#pragma once

#include <cstdint>

#include "core/life/Ref.h"
#include "models/resources/EquippableItemModel.h"

namespace Havrel {

class CraftingSimulationItemResources;
class MainEquippableItemModel;
class ResourceModel;
struct ResolvedEquipableItemNode;

/// One place in the recipe of an item.
class ComponentEquippableItemModel final : public EquippableItemModel {
public:
    /// Enters itself and all below it into the totals.
    ComponentEquippableItemModel(const ResolvedEquipableItemNode& node,
                                 const MainEquippableItemModel& mainItem, CraftingTotals& totals,
                                 Ref<const ResourceModel> resources);

    /// The item at the top of the recipe.
    const Ref<const MainEquippableItemModel>& MainItem() const noexcept { return _mainItem; }
    /// For one of the item right above it.
    int ComponentAmount() const noexcept { return _componentAmount; }

    bool IsItemCraftable() const override;
    /// Whether the stock has all of this component that the main item takes.
    bool IsTotalOwnedAmountEnough() const;

    /// Supplies it for so many of the item above: from the stock, and what is lacking there by crafting.
    bool InternalSimulateCrafting(std::int64_t amountToCraft, CraftingSimulationItemResources& stock,
                                  CraftingTotals& totals) const;

private:
    Ref<const MainEquippableItemModel> _mainItem;
    int _componentAmount;
};

}  // namespace Havrel
