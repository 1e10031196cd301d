#pragma once

#include <compare>
#include <functional>
#include <initializer_list>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Orders items by several things, of which the first that tells two of them apart decides:
///
///     const CompositeSort<Hero> byRank{ByStars, ByLevel, ByName};
///     std::ranges::sort(heroes, byRank);
template <class T>
class CompositeSort {
public:
    using Comparison = std::function<std::weak_ordering(const T& left, const T& right)>;

    CompositeSort(std::initializer_list<Comparison> comparisons) : _comparisons(comparisons) {}

    std::weak_ordering ExecuteSort(const T& left, const T& right) const {
        for (const Comparison& compare : _comparisons) {
            if (const auto order = compare(left, right); order != 0) return order;
        }
        return std::weak_ordering::equivalent;
    }
    bool operator()(const T& left, const T& right) const { return ExecuteSort(left, right) < 0; }

private:
    std::vector<Comparison> _comparisons;
};

}  // namespace Ovrin
