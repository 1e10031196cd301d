#pragma once

#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace Brannoc {

class WaitTaskOrCancel {
public:
    /// Waits for the source's task, and cancels it when the token is cancelled first.
    template <class T>
    static Task<T> WaitAsync(const TaskCompletionSource<T>& source, CancellationToken token) {
        return WaitAsync(source.Task(), std::move(token));
    }

private:
    // Without the source: who waits doesn't count among those who may end the task.
    template <class T>
    static Task<T> WaitAsync(Task<T> task, CancellationToken token) {
        const auto registration = token.Register([state = task.State()] {
            if (state->TryClaim()) state->End(TaskStatus::Canceled);
        });
        co_return co_await task;
    }
};

}  // namespace Brannoc
