/*
 * Runs its tasks in the order of adding and takes over the outcome of each, which decides whether
 * the next one starts.
 */
#include "backend/core/tasks/TaskSequence.h"

#include <algorithm>

namespace OvrinNet {

void TaskSequence::Add(std::shared_ptr<LegacyTask> task) {
    RefuseWhileRunning("Cannot add Task to TaskSequence while the sequence is running.");
    _tasks.push_back(std::move(task));
}

void TaskSequence::Remove(const std::shared_ptr<LegacyTask>& task) {
    RefuseWhileRunning("Cannot remove Task from TaskSequence while the sequence is running.");
    // A task that was added twice loses only its first place; an unknown one is ignored.
    if (const auto found = std::ranges::find(_tasks, task); found != _tasks.end()) _tasks.erase(found);
}

void TaskSequence::Clear() {
    RefuseWhileRunning("Cannot clear TaskSequence while the sequence is running.");
    _tasks.clear();
    _currentTask = nullptr;
}

void TaskSequence::Cancel() {
    if (IsRunning()) {
        for (const auto& task : _tasks)
            task->Cancel();
    }
    // Also clears the running mark, which is why tasks can be removed straight after a
    // cancellation.
    LegacyTask::Cancel();
}

Routine TaskSequence::RunImpl() {
    // A copy: once cancelled, the sequence may be changed while its task is still winding up.
    for (const auto& task : std::vector(_tasks)) {
        _currentTask = task;
        co_yield task->Run();
        // If the second of three tasks fails, the third never starts. A cancelled one leads to
        // this class's own Cancel, which reaches the other tasks too.
        CopyTaskState(*task);
        if (!Continue()) co_return;
    }
}

void TaskSequence::RefuseWhileRunning(const char* message) const {
    if (IsRunning()) throw InvalidOperationException(message);
}

}  // namespace OvrinNet
