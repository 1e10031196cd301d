#pragma once

#include <memory>
#include <vector>

#include "backend/core/tasks/LegacyTask.h"

namespace OvrinNet {

/// Runs tasks one after the other, until one fails or is cancelled; then so is the sequence. It can't be
/// changed while it runs.
class TaskSequence : public LegacyTask {
public:
    void Add(std::shared_ptr<LegacyTask> task);
    void Remove(const std::shared_ptr<LegacyTask>& task);
    void Clear();

    /// Cancels all its tasks, begun or not.
    void Cancel() override;

    /// The one that was started last.
    const std::shared_ptr<LegacyTask>& CurrentTask() const noexcept { return _currentTask; }

protected:
    Routine RunImpl() override;

private:
    void RefuseWhileRunning(const char* message) const;

    std::vector<std::shared_ptr<LegacyTask>> _tasks;
    std::shared_ptr<LegacyTask> _currentTask;
};

}  // namespace OvrinNet
