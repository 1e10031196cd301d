#pragma once

#include <any>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace Brannoc {

/// What step task sources of all types share: the order of the steps.
class StepSequence : public std::enable_shared_from_this<StepSequence> {
public:
    virtual ~StepSequence() = default;

    const CancellationToken& Token() const noexcept { return _cancel; }

protected:
    StepSequence(TaskCompletionSource<> task, CancellationToken cancel)
        : _task(std::move(task)), _cancel(std::move(cancel)) {}

    void Start(std::any parameter);

    /// Takes the next step on the scheduler once the task has ended. Each step but the last awaits one task.
    template <class T>
    void Await(Task<T> task, TaskScheduler& scheduler) {
        AwaitNext(task, scheduler, [task]() -> std::any {
            if constexpr (std::is_void_v<T>) {
                return {};
            } else {
                return task.Result();
            }
        });
    }

    /// What the task fails with after the failure of a step; none cancels it. Told of none for a
    /// cancellation.
    virtual std::exception_ptr Catch(std::exception_ptr failure) { return failure; }

private:
    struct Context;

    /// True when it was the last step.
    virtual bool Take(int step, std::any parameter) = 0;

    void AwaitNext(const Task<>& task, TaskScheduler& scheduler, std::function<std::any()> result);
    void TakeSafely(int step, const std::function<std::any()>& parameter);
    void Fail(std::exception_ptr failure);

    static thread_local Context* _current;

    const TaskCompletionSource<> _task;
    const CancellationToken _cancel;
    std::atomic<bool> _started{false};
};

/// One task for work of several steps that run in different places. A step either ends the task with a
/// result, or awaits another task and says where the next step runs. Owned by a `std::shared_ptr`; it lives
/// until its last step.
template <class TParameter, class TResult>
class StepTaskSource : public StepSequence {
public:
    explicit StepTaskSource(CancellationToken cancel = {}) : StepTaskSource({}, std::move(cancel)) {}

    Ovrin::Task<TResult> Task() const noexcept { return _source.Task(); }

    /// Takes the first step, with the parameter. Only once.
    void Begin(TParameter parameter) { Start(std::move(parameter)); }

protected:
    /// Takes a step, with the result of the task that the step before awaited. Gives the result of the whole,
    /// or nothing after it has called `Await`.
    virtual std::optional<TResult> Dispatch(int step, std::any parameter) = 0;

private:
    StepTaskSource(TaskCompletionSource<TResult> source, CancellationToken cancel)
        : StepSequence(source, std::move(cancel)), _source(std::move(source)) {}

    bool Take(int step, std::any parameter) final {
        auto result = Dispatch(step, std::move(parameter));
        if (result) _source.SetResult(std::move(*result));
        return result.has_value();
    }

    const TaskCompletionSource<TResult> _source;
};

}  // namespace Brannoc
