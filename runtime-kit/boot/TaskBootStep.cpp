/*
 * Calls the function on the pool or the main thread, awaits its task and reports the outcome. An
 * exception from the call itself is handled like one from the task, and a null task is a failure
 * too.
 */
#include "runtime-kit/boot/TaskBootStep.h"

#include <fmt/format.h>

#include "runtime-kit/diagnostics/Profiling.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace Brannoc {

namespace {

// Unwraps layer by layer until nothing changes, so that the innermost cause is reported.
std::exception_ptr CauseOf(std::exception_ptr failure) {
    for (auto inner = Unwrap(failure); inner != failure; inner = Unwrap(failure))
        failure = inner;
    return failure;
}

}  // namespace

void TaskBootStep::ExecuteInternal() {
    auto self = std::static_pointer_cast<TaskBootStep>(shared_from_this());
    if (_startOn == StartOn::MainThread) {
        Forget(Work(std::move(self)));
    } else {
        Forget(RunOnPool([self = std::move(self)] { return Work(self); }));
    }
}

// Static, with the step as a parameter, so that the coroutine itself keeps the step alive across
// the wait.
Task<> TaskBootStep::Work(std::shared_ptr<TaskBootStep> self) {
    std::exception_ptr failure;
    bool isCanceled = false;
    try {
        const Profiling::ThreadScope scope("BootSteps", self->Name());
        const Task<> task = self->_function();
        if (!task) {
            throw NullReferenceException(
                fmt::format("The task created by the '{}' step is null", self->Name()));
        }
        co_await task;
    } catch (const OperationCanceledException&) {
        isCanceled = true;
    } catch (...) {
        failure = CauseOf(std::current_exception());
    }
    // A cancellation leaves the failure null, which is how listeners of FaultHandler tell the two
    // apart.
    if (failure || isCanceled) {
        self->ReportFault(failure);
    } else {
        self->ReportCompletion();
    }
}

}  // namespace Brannoc
