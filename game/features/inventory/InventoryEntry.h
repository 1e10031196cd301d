#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct GearItemRarityData;
struct ResourceData;

/// The numbers are the places of the tabs.
enum class InventoryItemType { RecruitmentShards, Gear, Currency, Consumables, Events = 5 };

enum class InventorySortingStrategy { New, Old, Rarity, RarityLow, MostAmount, LeastAmount };

/// Something that the player held when the inventory opened.
struct InventoryEntry {
    std::shared_ptr<const ResourceData> Resource;
    std::int64_t Amount = 0;
    /// Only of gear.
    std::shared_ptr<const GearItemRarityData> Rarity{};
};

/// From the order that they have. A strategy that says nothing of their kind leaves that.
void SortInventory(std::vector<InventoryEntry>& entries, InventoryItemType type,
                   InventorySortingStrategy strategy);

}  // namespace Havrel
