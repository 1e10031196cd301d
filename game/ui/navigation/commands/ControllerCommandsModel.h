#pragma once

#include <vector>

#include "core/life/Trackable.h"
#include "game/ui/navigation/commands/ControllerCommand.h"

namespace Havrel {

/// The commands that wait for their controllers. One at the head holds up those behind it.
class ControllerCommandsModel final : public Trackable {
public:
    bool HasCommand() const noexcept { return !_commands.empty(); }
    const std::vector<ControllerCommand>& Commands() const noexcept { return _commands; }

    // In place of all that wait
    void SetCommands(std::vector<ControllerCommand> commands) { _commands = std::move(commands); }
    void SetCommand(ControllerCommand command) { _commands = {std::move(command)}; }
    void Clear() noexcept { _commands.clear(); }

    /// The head if it is for that controller, else an empty command.
    ControllerCommand PopControllerCommandIfControllerMatches(CommandTarget controller);
    /// Wherever it waits; an empty command when there is none.
    ControllerCommand PeekNextCommandOfController(CommandTarget controller) const;

private:
    std::vector<ControllerCommand> _commands;
};

}  // namespace Havrel
