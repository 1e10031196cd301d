/*
 * Builds sets on memory from the current thread's pool, empty or filled from a range.
 */
#pragma once

#include "support/collections/OrderedSet.h"
#include "support/pools/Pooled.h"

namespace Ovrin {

/// Lends sets as `ListPool` lends lists.
template <class T>
class HashSetPool {
public:
    using HashSet = Pooled<OrderedSet<T>>;

    static HashSet Get() { return {}; }

    template <class Range>
    static HashSet GetCopy(const Range& toAdd) {
        HashSet copy;
        // Repeats are dropped, the first place kept: 3, 5, 3 becomes 3, 5.
        copy.AddRange(toAdd);
        return copy;
    }
};

}  // namespace Ovrin
