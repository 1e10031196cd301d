/*
 * Drives a task's body step by step, and turns its exceptions and the outcomes of what it waits
 * for into the task's own state.
 */
#include "backend/login/flow/GuardedTask.h"

#include "core/routines/RoutineStack.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

Routine GuardedTask::Guarded(Routine body) {
    RoutineStack steps(std::move(body));
    while (true) {
        try {
            if (!steps.MoveNext()) co_return;
        } catch (...) {
            Fail(std::current_exception());
            co_return;
        }
        co_yield steps.Current();
    }
}

Routine GuardedTask::WaitUntil(std::function<bool()> isOver) {
    while (Continue() && !isOver())
        co_yield NextFrame;
}

Routine GuardedTask::Await(Task<> task) {
    // The lambda can hold the task by reference, since this routine's frame keeps the parameter
    // alive throughout the wait.
    co_yield WaitUntil([&] { return task.IsCompleted(); });
    if (!Continue()) co_return;
    if (task.IsCanceled()) Cancel();
    if (task.IsFaulted()) Fail(Unwrap(task.Failure()));
}

Routine GuardedTask::RunPart(Ref<LegacyTask> part) {
    co_yield part->Run();
    // A task that has already ended keeps its own outcome.
    if (Continue()) CopyTaskState(*part);
}

}  // namespace OvrinNet
