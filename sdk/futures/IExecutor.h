#pragma once

#include <cstdint>

#include "core/life/Trackable.h"
#include "core/tasks/TaskScheduler.h"
#include "sdk/futures/Future.h"
#include "sdk/futures/TimerTask.h"

namespace Talvera {

/// Runs functions, soon or after a delay, and hands out their futures. What a function throws fails its
/// future and nothing else. Executors differ in where work runs and in how they wait.
class IExecutor : public TaskScheduler, public Trackable {
public:
    template <std::invocable Function>
    auto Execute(Function function) {
        const Futures::Of<std::invoke_result_t<Function>> future(this);
        Queue([future, function = std::move(function)]() mutable { future.CompleteWith(function); });
        return future;
    }

    /// Cancelling the future stops the timer, unless the function itself returns a future.
    template <std::invocable Function>
    auto Execute(std::int64_t delayMs, Function function) {
        using Result = std::invoke_result_t<Function>;
        const Futures::Of<Result> future(this);
        const std::shared_ptr<TimerTask> timer = CreateTimer(
            delayMs, [future, function = std::move(function)]() mutable { future.CompleteWith(function); });
        if constexpr (!Futures::IsFuture<Result>) {
            future.Catch([weak = std::weak_ptr(timer)](const std::exception_ptr&) {
                if (const auto armed = weak.lock()) armed->Stop();
            });
        }
        timer->Start();
        return future;
    }

    template <class T = void>
    Future<T> CreateSettableFuture() {
        return Future<T>(this);
    }

    Future<> CompletedFuture() {
        const Future<> future(this);
        future.SetValue();
        return future;
    }

    template <class T>
    Future<T> CompletedFuture(T value) {
        const Future<T> future(this);
        future.SetValue(std::move(value));
        return future;
    }

    template <class T = void>
    Future<T> FailedFuture(std::exception_ptr error) {
        const Future<T> future(this);
        future.SetException(std::move(error));
        return future;
    }

    /// Not started yet. The executor keeps the timer for as long as it runs.
    virtual std::shared_ptr<TimerTask> CreateTimer(std::int64_t delayMs, std::function<void()> action) = 0;
};

}  // namespace Talvera
