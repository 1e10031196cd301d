#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "support/random/Random.h"

namespace Ovrin {

/// Draws so many elements, each as likely as the others. With `getUnique` they are all different, and no more
/// than the list has to offer. As many as the list holds are the list itself, without a draw.
template <class T>
std::vector<T> GetRandomlySelected(const std::vector<T>& list, Random& random, std::ptrdiff_t count,
                                   bool getUnique) {
    if (count == std::ssize(list)) return list;
    std::vector<T> selected;
    if (list.empty()) return selected;
    if (getUnique) {
        std::ptrdiff_t different = 0;
        for (auto at = list.begin(); at != list.end(); ++at)
            different += std::find(list.begin(), at, *at) == at;
        count = std::min(count, different);
    }
    while (std::ssize(selected) < count) {
        const T& drawn = list[random.Next(static_cast<std::int32_t>(list.size()))];
        if (!getUnique || std::ranges::find(selected, drawn) == selected.end()) selected.push_back(drawn);
    }
    return selected;
}

}  // namespace Ovrin
