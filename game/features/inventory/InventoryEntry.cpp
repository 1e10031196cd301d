/*
 * Sorts inventory entries by a rank taken from the strategy, and by name where the ranks are
 * equal.
 */
#include "game/features/inventory/InventoryEntry.h"

#include <algorithm>

#include "data/GearItemRarityData.h"
#include "data/ResourceData.h"
#include "support/collections/Empty.h"
#include "support/text/CompareNames.h"

namespace Havrel {
namespace {

using enum InventorySortingStrategy;

/// What decides before the name does.
std::int64_t RankOf(const InventoryEntry& entry, InventorySortingStrategy strategy) {
    // An entry without a rarity counts as 0.
    const int rarity = entry.Rarity ? entry.Rarity->RarityValue : 0;
    switch (strategy) {
        case Rarity:
            return -rarity;
        case RarityLow:
            return rarity;
        case MostAmount:
            // Lower ranks come first, so the sign turns the order round: amounts 5 and 9 rank as
            // -5 and -9, and 9 leads.
            return -entry.Amount;
        case LeastAmount:
            return entry.Amount;
        default:
            return 0;
    }
}

}  // namespace

void SortInventory(std::vector<InventoryEntry>& entries, InventoryItemType type,
                   InventorySortingStrategy strategy) {
    const bool leavesOrder =
        type == InventoryItemType::Gear ? strategy == New : strategy == Rarity || strategy == RarityLow;
    if (leavesOrder) return;
    // Stable, so that entries equal in both rank and name keep their places.
    std::ranges::stable_sort(entries, [strategy](const InventoryEntry& left, const InventoryEntry& right) {
        if (const auto byRank = RankOf(left, strategy) <=> RankOf(right, strategy); byRank != 0)
            return byRank < 0;
        const auto byName =
            CompareNames(OrEmpty(left.Resource->FriendlyName), OrEmpty(right.Resource->FriendlyName));
        // Old has rank 0 throughout, which leaves the names to decide, here from last to first.
        return strategy == Old ? byName > 0 : byName < 0;
    });
}

}  // namespace Havrel
