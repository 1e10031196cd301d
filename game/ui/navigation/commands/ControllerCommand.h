#pragma once

#include <string>

namespace Havrel {

/// Who is to carry a command out.
enum class CommandTarget {
    HomeContext,
    LivingWorldController,
    EventHubController,
    CharacterRosterController
};

/// A wish for a screen that may not be open yet: `{CommandTarget::HomeContext, "GoToRoster"}`.
struct ControllerCommand {
    CommandTarget Controller = CommandTarget::HomeContext;
    std::string Command;
    std::string Parameter;

    bool IsEmpty() const noexcept { return Command.find_first_not_of(" \t\r\n") == std::string::npos; }

    friend bool operator==(const ControllerCommand&, const ControllerCommand&) = default;
};

}  // namespace Havrel
