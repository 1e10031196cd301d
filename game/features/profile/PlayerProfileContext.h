#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

class NavigationManager;
class PlayerProfileView;

/// The open profile screen. Each of its tabs has a controller, and the editor opens as its child.
class PlayerProfileContext final : public Context {
public:
    static void Preload(NavigationManager& navigation);

    PlayerProfileContext(Context& home, const ScreenRequest& request)
        : Context(home), _forceOpenSettingsTab(request.ForceOpenSettingsTab) {}

    Routine LoadContext() override;

private:
    void OnTabSelected(int index);
    void OnGainedFocus();
    void ShowBadges();

    const bool _forceOpenSettingsTab;
    Ref<PlayerProfileView> _view;
};

}  // namespace Havrel
