#pragma once

#include <algorithm>
#include <cstddef>
#include <span>
#include <vector>

#include "core/Namespaces.h"

namespace Brannoc {

/// Short lists that lie one behind the other in a single block of memory, which stays when they are cleared.
template <class T>
class PackedLists {
public:
    std::size_t size() const noexcept { return _ends.size(); }
    std::span<T> operator[](std::size_t list) noexcept {
        return {_items.data() + BeginOf(list), _items.data() + _ends[list]};
    }
    std::span<const T> operator[](std::size_t list) const noexcept {
        return {_items.data() + BeginOf(list), _items.data() + _ends[list]};
    }

    /// Ends a list that holds all that has been added to `Items` since the last.
    void Close() { _ends.push_back(_items.size()); }
    std::vector<T>& Items() noexcept { return _items; }

    void Clear() noexcept {
        _items.clear();
        _ends.clear();
    }

    /// Takes a later list out and appends its items to an earlier one.
    void Merge(std::size_t earlier, std::size_t later) {
        const auto items = _items.begin();
        const std::size_t added = _ends[later] - BeginOf(later);
        std::rotate(items + _ends[earlier], items + BeginOf(later), items + _ends[later]);
        for (std::size_t list = earlier; list < later; ++list)
            _ends[list] += added;
        _ends.erase(_ends.begin() + later);
    }

private:
    std::size_t BeginOf(std::size_t list) const noexcept { return list == 0 ? 0 : _ends[list - 1]; }

    std::vector<T> _items;
    std::vector<std::size_t> _ends;
};

}  // namespace Brannoc
