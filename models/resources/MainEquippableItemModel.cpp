/*
 * Holds the recipe tree of one item and the result of trying to craft a single one of it. The
 * result lasts until a changed resource touches the item or its recipe, or Invalidate is called;
 * then the next SimulateCrafting works it out anew from the stock it gets.
 */
#include "models/resources/MainEquippableItemModel.h"

#include <algorithm>

#include "data/EquipableItemResource.h"
#include "data/GearItemRarityData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/resources/CraftingTree.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/CraftingSimulationItemResources.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

MainEquippableItemModel::MainEquippableItemModel(std::shared_ptr<const EquipableItemResource> data,
                                                 EquipmentKind kind, Ref<const ResourceModel> resources,
                                                 Ref<const IDatabaseService> database)
    : EquippableItemModel(std::move(data), kind, std::move(resources)), _database(std::move(database)) {
    // The components enter their uids into _totals here, and later runs change only the amounts.
    for (const auto& node : GetResolvedCraftingComponents(*_data, *_database))
        _components.push_back(
            std::make_shared<ComponentEquippableItemModel>(node, *this, _totals, _resources));
}

std::shared_ptr<const GearItemRarityData> MainEquippableItemModel::Rarity() const {
    return GetData<GearItemRarityData>(_data->Rarity, *_database);
}

bool MainEquippableItemModel::CheckIfUpToDate(std::span<const std::string_view> changedResourceUids) {
    const auto matters = [this](std::string_view uid) { return uid == Uid() || _totals.Contains(uid); };
    // Once false, it stays false until a simulation; an empty list of changes alters nothing.
    _isUpToDate = _isUpToDate && std::ranges::none_of(changedResourceUids, matters);
    return _isUpToDate;
}

void MainEquippableItemModel::SimulateCrafting(CraftingSimulationItemResources& stock,
                                               std::span<const std::string_view> changedResourceUids) {
    if (CheckIfUpToDate(changedResourceUids)) return;
    // Reset in place, as CheckIfUpToDate and the catalog need the uids to stay.
    for (auto& [uid, total] : _totals)
        total = {};
    // What this takes stays taken from the stock; the caller undoes it before the next item.
    _isCraftable = !_components.empty() && CraftFromComponents(1, stock, _totals);
    _isUpToDate = true;
}

bool MainEquippableItemModel::SimulateCraftingForEquipAll(CraftingSimulationItemResources& stock) const {
    if (_components.empty()) return GetOwnedAmount() > 0;
    // Scratch totals, so only the stock changes.
    CraftingTotals unseen;
    return CraftFromComponents(1, stock, unseen);
}

}  // namespace Havrel
