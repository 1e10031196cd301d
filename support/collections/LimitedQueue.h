#pragma once

#include "support/collections/Queue.h"

namespace Ovrin {

/// Keeps the latest items: when it is full, each new one drives out the oldest.
template <class T>
class LimitedQueue : public Queue<T> {
public:
    explicit LimitedQueue(int maxCapacity) : MaxCapacity(maxCapacity) {
        if (maxCapacity < 0) throw ArgumentOutOfRangeException("maxCapacity");
    }

    const int MaxCapacity;

    void Add(T newElement) {
        if (std::ssize(*this) >= MaxCapacity) this->Dequeue();
        this->Enqueue(std::move(newElement));
    }

    template <class Range>
    void AddRange(const Range& newElements) {
        for (const auto& element : newElements)
            Add(element);
    }
};

}  // namespace Ovrin
