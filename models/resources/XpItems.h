#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "data/resources/ResourceAmounts.h"

namespace Havrel {

// Characters and strongholds train with items that each give some experience. Items that give none are never
// spent or priced.

/// One size of item.
struct XpItemStock {
    int Points = 0;
    std::int64_t Owned = 0;
};

/// How many of each size to spend: the largest while they fit, then smaller ones, and one that is too large
/// only where those don't reach. Everything when that isn't more than needed.
std::vector<std::int64_t> ChooseXpCounts(std::span<const XpItemStock> stock, int xpNeeded);

/// The same items with how many of each to spend.
template <class T>
ResourceAmounts<T> ChooseXpItems(ResourceAmounts<T> owned, int xpNeeded) {
    std::vector<XpItemStock> stock;
    for (const auto& [item, amount] : owned)
        stock.push_back({item->Points, amount});
    const auto counts = ChooseXpCounts(stock, xpNeeded);
    for (std::size_t index = 0; index < owned.size(); ++index)
        owned[index].second = counts[index];
    return owned;
}

/// The credits that it takes to spend them.
template <class T>
std::int64_t GetCreditCost(const ResourceAmounts<T>& items) {
    std::int64_t cost = 0;
    for (const auto& [item, count] : items)
        cost += item->SoftCashCost * count;
    return cost;
}

}  // namespace Havrel
