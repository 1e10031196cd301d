#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class NavigationManager;
struct BattleOffer;
struct ScreenRequest;

/// One visit of the screen before a battle of the campaign, of an event, of a raid or of the tutorial.
class PreBattleContext final : public Context {
public:
    PreBattleContext(Context& home, const ScreenRequest& request);

    static void Preload(NavigationManager& navigation);

    Routine LoadContext() override;

private:
    void SetUpBars();

    const std::shared_ptr<const BattleOffer> _offer;
};

}  // namespace Havrel
