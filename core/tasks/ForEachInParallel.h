#pragma once

#include <cstddef>
#include <functional>

#include "core/Namespaces.h"

namespace Ovrin {

/// Calls `work` with each number below `count`, on the pool and on this thread, and returns when all is done.
/// What the pool is too busy for is done here. A failure is thrown at the end.
void ForEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace Ovrin
