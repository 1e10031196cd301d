#pragma once

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"

namespace Havrel {

class LivingWorldController;
class NavigationManager;

/// The campaign's map, for as long as it is open.
class LivingWorldContext final : public Context, public ICommandExecutor {
public:
    explicit LivingWorldContext(Context& home) : Context(home) {}

    static void Preload(NavigationManager& navigation);

    /// Where there is no map to show, it goes on to the hub.
    Routine LoadContext() override;
    void OnLoadingViewFinished() override;
    void ExecuteControllerCommands() override;

private:
    void RegisterBindings();
    void InitializeModel();
    Routine InitializeMapContainer();
    void OnContextDispose() override;

    Ref<LivingWorldController> _livingWorldController;
    bool _isShown = false;
};

}  // namespace Havrel
