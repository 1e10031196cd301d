#pragma once

#include <iterator>

#include "support/pools/Pooled.h"

namespace Ovrin {

/// Lends lists for a moment:
///
///     auto targets = ListPool<Enemy*>::Get();
///     targets.push_back(enemy);
///
/// The list goes back by itself. Lists may hold borrowed lists.
template <class T>
class ListPool {
public:
    using List = Pooled<std::vector<T>>;

    static List Get() { return {}; }

    template <class Range>
    static List GetCopy(const Range& toAdd) {
        List copy;
        copy.assign(std::begin(toAdd), std::end(toAdd));
        return copy;
    }
};

}  // namespace Ovrin
