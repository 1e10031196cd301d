#include "runtime-kit/tasks/Forget.h"

#include "engine/log/Debug.h"

namespace Brannoc {

void Forget(const Task<>& task) {
    WhenEnded(task.State(), nullptr, [state = task.State().get()] {
        if (state->Status() == TaskStatus::Faulted) Debug::LogException(state->Failure());
    });
}

}  // namespace Brannoc
