/*
 * Hooks a logger onto the end of a task that nobody awaits; the button variant hands the task to
 * the input system first and then goes the same way.
 */
#include "runtime-kit/tasks/Forget.h"

#include <fmt/format.h>

#include "engine/log/Debug.h"
#include "engine/ui/input/Input.h"

namespace Brannoc {

void Forget(const Task<>& task, std::source_location caller) {
    // Only a cancellation that is there at the call is logged; a later one passes silently.
    if (task.IsCanceled()) {
        Debug::LogWarning(
            fmt::format("Fired and forgotten task was canceled. Member name: {}, Source file path: {}, "
                        "Source file number: {}",
                        caller.function_name(), caller.file_name(), caller.line()));
    }
    // The lambda's own copy of the task keeps the failure readable at the end.
    WhenEnded(task.State(), nullptr, [task] {
        if (task.IsFaulted()) Debug::LogException(task.Failure());
    });
}

void KeepPressed(const Task<>& task, std::source_location caller) {
    Input::KeepPressed(task);
    Forget(task, caller);
}

}  // namespace Brannoc
