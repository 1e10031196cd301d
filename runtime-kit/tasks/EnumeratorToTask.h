#pragma once

#include <functional>
#include <memory>

#include "runtime-kit/tasks/TaskEnumerator.h"

namespace Brannoc {

/// Has a host run a routine, and gives the task that ends with it:
///
///     co_await EnumeratorToTask::Start(RuntimeHook::StartCoroutine, FadeOut(panel));
///
/// The task fails when the routine does or when the holder shows an error in the end, and is cancelled when
/// the host drops the routine on the way or its object goes.
class EnumeratorToTask {
public:
    using Starter = std::function<void(Routine)>;

    static Task<> Start(const Starter& starter, Routine enumerator,
                        std::shared_ptr<TaskResult<>> result = nullptr);

    /// Ends with the holder's result.
    template <class T>
    static Task<T> Start(const Starter& starter, Routine enumerator,
                         std::shared_ptr<TaskResult<T>> result = nullptr) {
        ThrowIfNull(starter, "starter");
        if (const auto waiting = enumerator.As<TaskEnumerator<T>>(); waiting && waiting->Result() == result)
            return waiting->Task();
        const std::shared_ptr<TaskResult<>> holder = result;
        return ResultAfter(Start(starter, std::move(enumerator), holder), std::move(result));
    }

private:
    template <class T>
    static Task<T> ResultAfter(Task<> task, std::shared_ptr<TaskResult<T>> result) {
        co_await task;
        co_return result ? result->Result : T();
    }
};

}  // namespace Brannoc
