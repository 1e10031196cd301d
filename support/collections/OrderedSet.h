#pragma once

#include <initializer_list>

#include "support/collections/KeyComparer.h"
#include "support/collections/OrderedTable.h"

namespace Ovrin {

namespace Detail {

template <class T, class KeyComparerType>
struct SetTraits {
    using Comparer = KeyComparerType;
    using Entry = T;
    using Shown = const T;
    static const T& KeyOf(const T& item) noexcept { return item; }
    static void Move(T* to, T& from) { std::construct_at(to, std::move(from)); }
};

}  // namespace Detail

/// Items that are there once each, in the order in which they were added. Sets are equal when they hold equal
/// items, in whatever order.
template <class T, class Comparer = KeyComparer<T>>
class OrderedSet : public OrderedTable<Detail::SetTraits<T, Comparer>> {
    using Table = OrderedTable<Detail::SetTraits<T, Comparer>>;

public:
    using Lookup = typename Comparer::Lookup;
    using key_type = T;

    OrderedSet() noexcept = default;
    OrderedSet(std::initializer_list<T> items) { AddRange(items); }

    /// False when the item is there already.
    bool Add(T item) {
        if (this->Contains(item)) return false;
        this->Append(std::in_place, std::move(item));
        return true;
    }

    template <class Range>
    void AddRange(const Range& items) {
        for (const auto& item : items)
            Add(T(item));
    }

    /// The item as it was added, or null.
    const T* Find(Lookup item) const {
        const auto position = this->PositionOf(item);
        return position == Table::None ? nullptr : &this->At(position);
    }

    friend bool operator==(const OrderedSet& left, const OrderedSet& right) {
        if (left.size() != right.size()) return false;
        for (const T& item : left)
            if (!right.Contains(item)) return false;
        return true;
    }
};

}  // namespace Ovrin
