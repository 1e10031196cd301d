#pragma once

#include <memory>

#include "core/routines/AsyncOperation.h"
#include "core/tasks/Task.h"

namespace Ovrin {

/// Ends when the operation is done, whatever came of it: the operation itself tells.
Task<> WhenDone(const std::shared_ptr<AsyncOperation>& operation);

/// `co_await operation`
inline Task<>::Awaiter operator co_await(const std::shared_ptr<AsyncOperation>& operation) {
    return WhenDone(operation).operator co_await();
}

}  // namespace Ovrin
