#pragma once

#include "backend/values/ValueConverter.h"
#include "support/collections/LimitedQueue.h"

namespace OvrinNet {

/// A bounded list travels as any other.
template <class T>
struct ValueConverter<LimitedQueue<T>> {
    static LooseValue Write(const LimitedQueue<T>& member, Dialect dialect, unsigned flags) {
        return ValueConverter<std::vector<T>>::Write({member.begin(), member.end()}, dialect, flags);
    }
    static void Read(LimitedQueue<T>& member, LooseValue& value, Dialect dialect) {
        std::vector<T> items;
        ValueConverter<std::vector<T>>::Read(items, value, dialect);
        for (T& item : items)
            member.Enqueue(std::move(item));  // all of them, so that too many can be seen
    }
};

}  // namespace OvrinNet
