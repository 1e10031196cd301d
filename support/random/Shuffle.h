#pragma once

#include <cstdint>
#include <ranges>
#include <utility>

#include "support/random/Random.h"

namespace Ovrin {

/// Puts a list in random order, with one draw for each element but the first.
template <std::ranges::random_access_range List>
void Shuffle(List& list, Random& random) {
    const auto first = std::ranges::begin(list);
    for (auto count = static_cast<std::int32_t>(std::ranges::size(list)); count > 1; --count)
        std::ranges::iter_swap(first + random.Next(count), first + (count - 1));
}

/// For orders that need not come out alike again.
template <std::ranges::random_access_range List>
void Shuffle(List& list) {
    thread_local Random random;
    Shuffle(list, random);
}

}  // namespace Ovrin
