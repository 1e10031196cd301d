#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

enum class StepDirection { Backward = -1, Forward = 1 };

/// The nearest entry in that direction that is accepted, going on at the other end of the list. What isn't in
/// the list counts as standing before its first entry and after its last. When no other will do, it stays.
template <class T, class Predicate>
T StepAround(const std::vector<T>& list, const T& current, StepDirection direction, Predicate isAccepted) {
    const auto count = std::ssize(list);
    auto index = std::ranges::find(list, current) - list.begin();
    if (index == count && direction == StepDirection::Forward) index = -1;
    for (auto left = count; left > 0; --left) {
        index = (index + static_cast<int>(direction) + count) % count;
        if (isAccepted(list[index])) return list[index];
    }
    return current;
}

}  // namespace Havrel
