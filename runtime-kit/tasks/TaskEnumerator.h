#pragma once

#include <memory>

#include "core/routines/Routine.h"
#include "core/tasks/Task.h"
#include "runtime-kit/tasks/TaskResult.h"

namespace Brannoc {

/// Makes a routine wait for a task: `co_yield Enumerator(task)`. The task's failure isn't thrown into the
/// routine: it reads the task afterwards, or the holder that was given.
template <class T = void>
class TaskEnumerator;

template <>
class TaskEnumerator<void> : public WaitObject {
public:
    explicit TaskEnumerator(Ovrin::Task<> task, std::shared_ptr<TaskResult<>> result = nullptr);

    const Ovrin::Task<>& Task() const noexcept { return _task; }
    const std::shared_ptr<TaskResult<>>& Result() const noexcept { return _result; }

    bool KeepWaiting() final;

protected:
    virtual void OnFinished();

    /// What the holder shows for a task that failed, or was cancelled.
    virtual std::exception_ptr TranslateFault(std::exception_ptr failure) { return failure; }
    virtual std::exception_ptr TranslateCancellation();

private:
    const Ovrin::Task<> _task;
    const std::shared_ptr<TaskResult<>> _result;
    bool _finished = false;
};

template <class T>
class TaskEnumerator : public TaskEnumerator<void> {
public:
    explicit TaskEnumerator(Ovrin::Task<T> task, std::shared_ptr<TaskResult<T>> result = nullptr)
        : TaskEnumerator<void>(std::move(task), std::move(result)) {}

    Ovrin::Task<T> Task() const noexcept {
        return Ovrin::Task<T>(
            std::static_pointer_cast<TypedTaskState<T>>(TaskEnumerator<void>::Task().State()));
    }
    std::shared_ptr<TaskResult<T>> Result() const noexcept {
        return std::static_pointer_cast<TaskResult<T>>(TaskEnumerator<void>::Result());
    }

protected:
    void OnFinished() override {
        TaskEnumerator<void>::OnFinished();
        if (const auto result = Result(); result && Task().Status() == TaskStatus::RanToCompletion)
            result->Result = Task().Result();
    }
};

template <class T>
std::shared_ptr<TaskEnumerator<T>> Enumerator(Task<T> task) {
    return std::make_shared<TaskEnumerator<T>>(std::move(task));
}

/// Also fills the holder, which it makes if there is none.
template <class T>
std::shared_ptr<TaskEnumerator<T>> Enumerator(Task<T> task, std::shared_ptr<TaskResult<T>>& result) {
    if (result) {
        *result = {};
    } else {
        result = std::make_shared<TaskResult<T>>();
    }
    return std::make_shared<TaskEnumerator<T>>(std::move(task), result);
}

}  // namespace Brannoc
