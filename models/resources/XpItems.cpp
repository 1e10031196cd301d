/*
 * Drops item sizes that are worthless or not owned, spends all the rest when it can't exceed the
 * need, and otherwise sorts by size and lets the recursive `Choose` settle the counts.
 */
#include "models/resources/XpItems.h"

#include <algorithm>
#include <utility>

namespace Havrel {
namespace {

struct Size {
    XpItemStock Stock;
    std::int64_t* Chosen;
};

/// The sizes are in descending order.
void Choose(std::span<const Size> sizes, std::int64_t& needed) {
    if (sizes.empty() || needed <= 0) return;
    const auto [points, owned] = sizes.front().Stock;
    std::int64_t& chosen = *sizes.front().Chosen;

    chosen = std::min(needed / points, owned);
    needed -= chosen * points;
    // Smaller sizes that can't cover the remainder hand everything back. Needing 120 with two
    // items of 100 and one of 10, the 10 is returned and a second 100 is taken.
    Choose(sizes.subspan(1), needed);
    if (needed <= 0) return;

    if (needed < points && chosen < owned) {
        ++chosen;
        needed -= points;
    } else {
        // A larger item will have to do what this size can't.
        needed += std::exchange(chosen, 0) * points;
    }
}

}  // namespace

std::vector<std::int64_t> ChooseXpCounts(std::span<const XpItemStock> stock, int xpNeeded) {
    std::vector<std::int64_t> counts(stock.size());
    std::vector<Size> sizes;
    double ownedXp = 0;
    for (std::size_t index = 0; index < stock.size(); ++index) {
        if (stock[index].Points <= 0 || stock[index].Owned <= 0) continue;
        // `counts` keeps its size, so these pointers stay valid, and the results keep the caller's
        // order after the sort.
        sizes.push_back({stock[index], &counts[index]});
        ownedXp += static_cast<double>(stock[index].Owned) * stock[index].Points;
    }

    if (ownedXp <= xpNeeded) {
        for (const Size& size : sizes)
            *size.Chosen = size.Stock.Owned;
        return counts;
    }

    std::ranges::stable_sort(sizes, std::greater(), [](const Size& size) { return size.Stock.Points; });
    std::int64_t needed = xpNeeded;
    Choose(sizes, needed);
    return counts;
}

}  // namespace Havrel
