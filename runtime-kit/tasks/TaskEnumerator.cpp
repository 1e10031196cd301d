/*
 * Lets a routine poll a task until it has ended, then puts a failure or cancellation into the
 * shared holder.
 */
#include "runtime-kit/tasks/TaskEnumerator.h"

namespace Brannoc {

TaskEnumerator<void>::TaskEnumerator(Ovrin::Task<> task, std::shared_ptr<TaskResult<>> result)
    : _task(std::move(task)), _result(std::move(result)) {
    ThrowIfNull(_task, "task");
}

bool TaskEnumerator<void>::KeepWaiting() {
    if (_finished) return false;
    if (!_task.IsCompleted()) return true;
    // Set before OnFinished, so the holder is filled once, even if polling goes on or OnFinished
    // throws.
    _finished = true;
    OnFinished();
    return false;
}

void TaskEnumerator<void>::OnFinished() {
    // Without a holder, the outcome can be read from the task alone.
    if (!_result) return;
    if (_task.IsFaulted()) {
        _result->Error = TranslateFault(_task.Failure());
    } else if (_task.IsCanceled()) {
        _result->Error = TranslateCancellation();
    }
}

std::exception_ptr TaskEnumerator<void>::TranslateCancellation() {
    return std::make_exception_ptr(OperationCanceledException());
}

}  // namespace Brannoc
