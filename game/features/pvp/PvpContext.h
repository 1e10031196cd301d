#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class NavigationManager;

/// One visit of PvP: the hub, and all that is opened from it.
class PvpContext final : public Context {
public:
    static void Preload(NavigationManager& navigation);

    explicit PvpContext(Context& home) : Context(home) {}

    Routine LoadContext() override;
    void OnLoadingViewFinished() override;

private:
    void BindDefenseTeam();
    void SetUpBars();
    void GoBackToMainHub();
    void ShowForceLosePopup();
};

}  // namespace Havrel
