#pragma once

#include <functional>

#include "backend/core/tasks/LegacyTask.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// A task of the login: whatever is thrown within it becomes its error, and each of its waits ends as soon as
/// it has failed or been cancelled.
class GuardedTask : public LegacyTask {
protected:
    Routine RunImpl() final { return Guarded(Body()); }
    virtual Routine Body() = 0;

    Routine Guarded(Routine body);
    Routine WaitUntil(std::function<bool()> isOver);
    /// Takes over the task's failure or cancellation.
    Routine Await(Task<> task);
    /// Runs the other task, and takes over its failure or cancellation.
    Routine RunPart(Ref<LegacyTask> part);

    template <class Failure>
    void FailWith(Failure failure) {
        Fail(std::make_exception_ptr(std::move(failure)));
    }
};

}  // namespace OvrinNet
