#pragma once

#include "core/tasks/SynchronizationContext.h"
#include "core/tasks/Task.h"

namespace Brannoc {

/// The way back to the main thread, which alone may touch engine objects.
class OstrelAsyncBridge {
public:
    static bool IsMainThread() noexcept;

    /// `co_await` it to go on on the main thread.
    static SynchronizationContext& MainThreadSynchronizationContext() noexcept;

    /// For continuations that belong on the main thread.
    static TaskScheduler& MainThreadScheduler() noexcept;

    /// Calls the function at once when already there, and then lets its failure pass to the caller. From
    /// another thread the returned task carries the outcome.
    template <std::invocable Function>
    static auto ExecuteOnMainThread(Function function) {
        using Result = std::invoke_result_t<Function>;
        if (!IsMainThread()) return RunOn(MainThreadScheduler(), std::move(function));
        if constexpr (std::derived_from<Result, Task<>>) {
            // Keeps the function until its task has ended: it may be a lambda that reads its captures then.
            return [](Function work) -> Result { co_return co_await work(); }(std::move(function));
        } else if constexpr (std::is_void_v<Result>) {
            function();
            return CompletedTask();
        } else {
            return FromResult(function());
        }
    }
};

}  // namespace Brannoc
