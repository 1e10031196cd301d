#pragma once

#include "backend/core/tasks/TaskSequence.h"

namespace OvrinNet {

/// What runs after each successful login. Services add their tasks when they are made.
class PostLoginTasks final : public TaskSequence {
public:
    /// For a service that goes, which may be in the middle of a run.
    void CancelAndRemove(const std::shared_ptr<LegacyTask>& task) {
        Cancel();
        Remove(task);
    }
};

}  // namespace OvrinNet
