#include "runtime-kit/tasks/Forget.h"

#include "engine/log/Debug.h"

namespace Brannoc {

void Forget(const Task<>& task) {
    WhenEnded(task.State(), nullptr, [task] {
        if (task.IsFaulted()) Debug::LogException(task.Failure());
    });
}

}  // namespace Brannoc
