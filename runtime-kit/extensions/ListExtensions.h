#pragma once

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <limits>
#include <ranges>
#include <utility>

#include "core/errors/Errors.h"
#include "support/random/Random.h"

namespace Brannoc {

/// Adds the item unless it is null, and tells whether it did. What can't be null is always added.
template <std::ranges::range List, class Item>
bool AddIfNotNull(List& list, Item&& item) {
    if constexpr (requires { item == nullptr; }) {
        if (item == nullptr) return false;
    }
    list.push_back(std::forward<Item>(item));
    return true;
}

/// Adds the item unless the list has an equal one, and tells whether it did.
template <std::ranges::range List, std::convertible_to<std::ranges::range_value_t<List>> Item>
bool AddExclusive(List& list, Item&& item) {
    if (std::ranges::find(list, item) != std::ranges::end(list)) return false;
    list.push_back(std::forward<Item>(item));
    return true;
}

/// The same for each of several items. True when all were added.
template <std::ranges::range List, std::ranges::range Items>
requires(!std::convertible_to<const Items&, std::ranges::range_value_t<List>>) bool AddExclusive(
    List& list, const Items& items) {
    bool all = true;
    for (const auto& item : items)
        all &= AddExclusive(list, item);
    return all;
}

/// The place of the first equal element; -1 when there is none.
template <std::ranges::random_access_range List, class Item>
std::ptrdiff_t IndexOf(const List& list, const Item& item) {
    const auto found = std::ranges::find(list, item);
    return found == std::ranges::end(list) ? -1 : found - std::ranges::begin(list);
}

/// Whether both lists hold the same elements, place by place. Without order, how often each occurs doesn't
/// matter either.
template <std::ranges::forward_range List>
bool CompareContent(const List& list, const List& other, bool isOrderRelevant) {
    if (isOrderRelevant) return std::ranges::equal(list, other);
    const auto holdsAll = [](const List& elements, const List& of) {
        return std::ranges::all_of(of, [&](const auto& element) {
            return std::ranges::find(elements, element) != std::ranges::end(elements);
        });
    };
    return holdsAll(list, other) && holdsAll(other, list);
}

/// A copy of the element, or what the function makes of an index that lies outside the list.
template <std::ranges::random_access_range List, class Make>
std::ranges::range_value_t<List> GetValueOrElse(const List& list, std::ptrdiff_t index, Make make) {
    if (index < 0 || index >= std::ranges::ssize(list)) return make(index);
    return std::ranges::begin(list)[index];
}

/// A copy of the element, or the fallback.
template <std::ranges::random_access_range List>
auto GetValueOr(const List& list, std::ptrdiff_t index, std::ranges::range_value_t<List> fallback) {
    return GetValueOrElse(list, index, [&](std::ptrdiff_t) { return std::move(fallback); });
}

/// The smallest and the largest number. Without any, they are the type's largest and lowest; one that is no
/// number makes both none.
template <std::ranges::range List, class Number = std::ranges::range_value_t<List>>
requires std::is_arithmetic_v<Number> std::ranges::min_max_result<Number> MinMax(const List& numbers) {
    std::ranges::min_max_result<Number> ends{std::numeric_limits<Number>::max(),
                                             std::numeric_limits<Number>::lowest()};
    for (const Number number : numbers) {
        if (number != number) return {number, number};
        ends = {std::min(ends.min, number), std::max(ends.max, number)};
    }
    return ends;
}

/// Any element, each as likely as the others. Takes one draw.
template <std::ranges::random_access_range List>
decltype(auto) RandomElement(List& list, Random& random) {
    if (std::ranges::empty(list)) throw IndexOutOfRangeException();
    return list[static_cast<std::size_t>(random.Next(static_cast<std::int32_t>(std::ranges::size(list))))];
}

}  // namespace Brannoc
