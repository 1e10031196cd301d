#pragma once

#include <vector>

#include "data/Commands.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

class IDatabaseService;
class TaskModel;

/// Where a "go" button leads, and what the screens on the way are to do.
struct NavigationTarget {
    ContextId Context = ContextId::None;
    std::vector<ControllerCommand> Commands;

    friend bool operator==(const NavigationTarget&, const NavigationTarget&) = default;
};

/// Where the player can get on with the task. Nowhere when that feature is switched off, and, reported, for a
/// task that has no place.
NavigationTarget GetControllerCommands(const TaskModel& task, const IDatabaseService& database);

}  // namespace Havrel
