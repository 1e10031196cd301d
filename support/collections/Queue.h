#pragma once

#include <cstddef>
#include <span>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"

namespace Ovrin {

/// First in, first out. The memory stays when items leave, for the next ones.
template <class T>
class Queue {
public:
    Queue() noexcept = default;
    Queue(const Queue&) = default;
    Queue(Queue&& other) noexcept { swap(other); }
    Queue& operator=(Queue other) noexcept {
        swap(other);
        return *this;
    }

    void Enqueue(T item) { _items.push_back(std::move(item)); }

    /// Takes out the oldest item.
    T Dequeue() {
        T oldest = std::move(Peek());
        // What has left is cleared away once it is half of all: each item moves up once at most, on average.
        if (++_first * 2 >= _items.size()) {
            _items.erase(_items.begin(), _items.begin() + static_cast<std::ptrdiff_t>(_first));
            _first = 0;
        }
        return oldest;
    }

    T& Peek() { return const_cast<T&>(std::as_const(*this).Peek()); }
    const T& Peek() const {
        if (empty()) throw InvalidOperationException("Queue empty.");
        return _items[_first];
    }

    /// The oldest item first.
    auto begin() const noexcept { return _items.begin() + static_cast<std::ptrdiff_t>(_first); }
    auto end() const noexcept { return _items.end(); }

    std::size_t size() const noexcept { return _items.size() - _first; }
    bool empty() const noexcept { return size() == 0; }
    std::size_t capacity() const noexcept { return _items.capacity(); }
    void clear() noexcept {
        _items.clear();
        _first = 0;
    }
    void swap(Queue& other) noexcept {
        std::swap(_items, other._items);
        std::swap(_first, other._first);
    }

private:
    std::vector<T> _items;
    std::size_t _first = 0;
};

}  // namespace Ovrin
