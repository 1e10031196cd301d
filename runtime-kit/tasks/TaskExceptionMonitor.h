#pragma once

namespace Brannoc {

/// What becomes of the failures of tasks that nobody awaits: nothing. They end with the task.
class TaskExceptionMonitor {
public:
    static void Initialize() noexcept {}
};

}  // namespace Brannoc
