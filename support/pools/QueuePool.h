#pragma once

#include "support/collections/Queue.h"
#include "support/pools/Pooled.h"

namespace Ovrin {

/// Lends queues as `ListPool` lends lists.
template <class T>
class QueuePool {
public:
    using Queue = Pooled<Ovrin::Queue<T>>;

    static Queue Get() { return {}; }
};

}  // namespace Ovrin
