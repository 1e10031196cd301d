#pragma once

#include <cstdint>
#include <memory>
#include <ranges>

#include "support/random/Random.h"

namespace Ovrin {

/// Picks an item with one draw, each as likely as its weight says. Null when there is none.
template <std::ranges::forward_range List, class Weight>
auto PickOneFromWeightedList(const List& list, Weight weightOf, Random& random) {
    std::int32_t total = 0;
    for (const auto& item : list)
        total += weightOf(item);

    std::int32_t draw = random.Next(total);
    const std::ranges::range_value_t<List>* picked = nullptr;
    for (const auto& item : list) {
        picked = std::addressof(item);
        draw -= weightOf(item);
        if (draw < 0) break;
    }
    return picked;
}

}  // namespace Ovrin
