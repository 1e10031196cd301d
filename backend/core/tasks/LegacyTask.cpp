/*
 * Keeps the state of a task around its routine. Run clears the old outcome, marks the task as
 * running and hands over to the body, while a guard clears the mark at the end.
 */
#include "backend/core/tasks/LegacyTask.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace OvrinNet {

namespace {

/// Also for a routine that is dropped half-way, perhaps after its task.
struct StopAtEnd {
    ~StopAtEnd() {
        if (Task) Task->Stop();
    }
    Ref<LegacyTask> Task;
};

}  // namespace

Routine LegacyTask::Run(Routine body) {
    // Thrown before the guard exists, so a refused second run doesn't stop the first.
    if (_isRunning) throw InvalidOperationException("Cannot launch a task already running");
    Initialize();
    const StopAtEnd stop{this};
    co_yield std::move(body);
}

void LegacyTask::Initialize() {
    _error = nullptr;
    _isRunning = true;
    _isCancelled = false;
}

void LegacyTask::Cancel() {
    _isRunning = false;
    _isCancelled = true;
}

void LegacyTask::Fail(std::exception_ptr error) noexcept {
    // Without a new error, one set earlier stays.
    if (error) _error = std::move(error);
    _isRunning = false;
}

void LegacyTask::CopyTaskState(const LegacyTask& other) {
    // Cancellation comes first: a task that is both cancelled and failed passes on only the
    // cancellation.
    if (other.IsCancelled()) {
        Cancel();
    } else if (other.IsError()) {
        Fail(other.Error());
    }
}

TaskTimeoutException::TaskTimeoutException(const std::type_info& taskType, std::exception_ptr inner)
    : Exception(fmt::format("Task of type \"{}\" timed out.", ShortTypeName(taskType)), std::move(inner)),
      TaskType(&taskType) {}

}  // namespace OvrinNet
