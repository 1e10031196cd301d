/*
 * Declares the context behind the roster screen and the template row from which its view is built.
 * Commands come in through ExecuteControllerCommands, which LoadContext also calls as its last
 * step, once the controllers are bound.
 */
#pragma once

#include <span>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"

namespace Havrel {

class NavigationManager;
class RostersView;
struct TemplateRow;

/// The roster, for as long as it is the home's place.
class RostersContext final : public Context, public ICommandExecutor {
public:
    explicit RostersContext(Context& home) : Context(home) {}

    static void Preload(NavigationManager& navigation);

    Routine LoadContext() override;
    void ExecuteControllerCommands() override;

private:
    void OnContextDispose() override;
    void InitializeTabs(RostersView& view);
};

std::span<const TemplateRow> RosterTemplates();

}  // namespace Havrel
