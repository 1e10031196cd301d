#pragma once

#include "core/tasks/Task.h"

namespace OvrinNet {

/// Makes a task of a call that reports to a callback: `co_await FromCallback<bool>([](auto done) { ... })`.
/// Should the callback be dropped uncalled, the task is cancelled.
template <class T = void, class Call>
Task<T> FromCallback(Call call) {
    const TaskCompletionSource<T> source;
    call([source](auto... result) { source.TrySetResult(std::move(result)...); });
    return source.Task();
}

}  // namespace OvrinNet
