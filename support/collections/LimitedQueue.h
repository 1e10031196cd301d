#pragma once

#include <deque>

#include "core/errors/Errors.h"

namespace Ovrin {

/// Keeps the latest items, the oldest first. When it is full, each new item drives out the oldest.
template <class T>
class LimitedQueue {
public:
    explicit LimitedQueue(int maxCapacity) : MaxCapacity(maxCapacity) {
        if (maxCapacity < 0) throw ArgumentOutOfRangeException("maxCapacity");
    }

    const int MaxCapacity;

    void Add(T newElement) {
        if (MaxCapacity == 0) throw InvalidOperationException("Queue empty.");
        if (std::ssize(_items) >= MaxCapacity) _items.pop_front();
        _items.push_back(std::move(newElement));
    }

    template <class Range>
    void AddRange(const Range& newElements) {
        for (const auto& element : newElements)
            Add(element);
    }

    std::size_t size() const noexcept { return _items.size(); }
    bool empty() const noexcept { return _items.empty(); }
    auto begin() const noexcept { return _items.begin(); }
    auto end() const noexcept { return _items.end(); }

private:
    std::deque<T> _items;
};

}  // namespace Ovrin
