#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"

namespace Havrel {

/// Carries out the commands that are for the home context.
class NavigationCommandController final : public INavigationCommandController {
public:
    explicit NavigationCommandController(Ref<Context> home) : _home(std::move(home)) {}

    bool ExecuteControllerCommands() override;
    bool Refuses(const ControllerCommand& command) override;
    /// Whether the command at the head switches the feature context.
    bool NextCommandOpensContext() const;

private:
    const Ref<Context> _home;
};

}  // namespace Havrel
