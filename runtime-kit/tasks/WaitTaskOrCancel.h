#pragma once

#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace Brannoc {

class WaitTaskOrCancel {
public:
    /// Waits for the source's task, and cancels it when the token is cancelled first.
    template <class T>
    static Task<T> WaitAsync(TaskCompletionSource<T> source, CancellationToken token) {
        const auto registration = token.Register([source] { source.TrySetCanceled(); });
        co_return co_await source.Task();
    }
};

}  // namespace Brannoc
