/*
 * Runs a Task as the body of a frame routine: it starts the operation, looks once a frame whether
 * it has ended, and turns its end into the task's outcome.
 */
#include "backend/core/tasks/AsyncTask.h"

#include "runtime-kit/tasks/TaskEnumerator.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

void AsyncTask::Cancel() {
    _cancel.Cancel();
    LegacyTask::Cancel();
}

Routine AsyncTask::RunImpl() { return RunImpl(std::bind_front(&AsyncTask::RunImplAsync, this)); }

Routine AsyncTask::RunImpl(std::function<Task<>(CancellationToken)> method) {
    // Each run needs its own source, or an earlier cancellation would reach the next run.
    _cancel = CancellationTokenSource();
    Task<> operation;
    try {
        // The method may throw before it gives back a task; that counts as a failure too.
        operation = method(_cancel.Token());
    } catch (...) {
        Record(std::current_exception());
        co_return;
    }
    while (!operation.IsCompleted())
        co_yield NextFrame;
    if (operation.IsCanceled()) MarkCancelled();
    if (operation.IsFaulted()) Record(Unwrap(operation.Failure()));
}

void AsyncTask::Record(const std::exception_ptr& failure) {
    if (FailureAs<OperationCanceledException>(failure)) {
        MarkCancelled();
    } else {
        SetError(failure);
    }
}

}  // namespace OvrinNet
