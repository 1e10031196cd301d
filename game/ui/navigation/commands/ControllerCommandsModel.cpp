/*
 * Hands waiting commands to their controllers in order: popping looks at the head alone, while
 * peeking searches the whole list and removes nothing.
 */
#include "game/ui/navigation/commands/ControllerCommandsModel.h"

#include <algorithm>

namespace Havrel {

ControllerCommand ControllerCommandsModel::PopControllerCommandIfControllerMatches(CommandTarget controller) {
    // The empty command still names the asking controller, so test it with IsEmpty.
    if (_commands.empty() || _commands.front().Controller != controller) return {controller};
    ControllerCommand head = std::move(_commands.front());
    _commands.erase(_commands.begin());
    return head;
}

ControllerCommand ControllerCommandsModel::PeekNextCommandOfController(CommandTarget controller) const {
    const auto found = std::ranges::find(_commands, controller, &ControllerCommand::Controller);
    return found == _commands.end() ? ControllerCommand{controller} : *found;
}

}  // namespace Havrel
