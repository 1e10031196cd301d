/*
 * Declares the popup with the raid's rules; opening it takes nothing but the navigation manager.
 */
#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class NavigationManager;

class RaidBossInstructionsPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<RaidBossInstructionsPopupView>& ui);
};

void ShowRaidBossInstructionsPopup(NavigationManager& navigation);

}  // namespace Havrel
