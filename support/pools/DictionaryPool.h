#pragma once

#include "support/collections/OrderedDictionary.h"
#include "support/pools/Pooled.h"

namespace Ovrin {

/// Lends dictionaries as `ListPool` lends lists. What they hold may be borrowed, too, and goes back before
/// them.
template <class K, class V>
class DictionaryPool {
public:
    using Dictionary = Pooled<OrderedDictionary<K, V>>;

    static Dictionary Get() { return {}; }

    /// Refuses pairs that repeat a key.
    template <class Range>
    static Dictionary GetCopy(const Range& toAdd) {
        Dictionary copy;
        for (const auto& [key, value] : toAdd)
            copy.Add(key, value);
        return copy;
    }
};

}  // namespace Ovrin
