#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "models/resources/EquippableItemModel.h"
#include "models/resources/Equipper.h"

namespace Havrel {

class CraftingSimulationItemResources;
class IDatabaseService;
class ResourceModel;
struct EquipableItemResource;
struct GearItemRarityData;

/// An item that somebody's slot asks for, or a component of one, and what became of trying to craft it.
class MainEquippableItemModel final : public EquippableItemModel {
public:
    MainEquippableItemModel(std::shared_ptr<const EquipableItemResource> data, EquipmentKind kind,
                            Ref<const ResourceModel> resources, Ref<const IDatabaseService> database);

    std::shared_ptr<const GearItemRarityData> Rarity() const;

    // As of the last simulation. An item without components is never craftable.
    bool IsItemCraftable() const override { return _isCraftable; }
    const CraftingTotals& Totals() const noexcept { return _totals; }

    /// False from when one of the resources is the item or in its recipe until it has been simulated again.
    bool CheckIfUpToDate(std::span<const std::string_view> changedResourceUids);
    void Invalidate() noexcept { _isUpToDate = false; }

    /// Does nothing while the last simulation is up to date.
    void SimulateCrafting(CraftingSimulationItemResources& stock,
                          std::span<const std::string_view> changedResourceUids = {});
    /// Whether one can be had of what earlier slots have left. The item's own results stay as they are.
    bool SimulateCraftingForEquipAll(CraftingSimulationItemResources& stock) const;

    /// The uids of characters or strongholds, as of the last time that the resource model computed the needs.
    std::vector<std::string> EquippersNeedingThisItem;

private:
    Ref<const IDatabaseService> _database;
    CraftingTotals _totals;
    bool _isUpToDate = false;
    bool _isCraftable = false;
};

}  // namespace Havrel
