#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"
#include "models/shop/ConfirmPurchasePopupInfo.h"

namespace Havrel {

class NavigationManager;

/// Shows a price, and asks whether the player will pay it.
class ConfirmPurchasePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<ConfirmPurchasePopupView>& ui);

    void Show(const ConfirmPurchasePopupInfo& info) const;

private:
    Routine DoLeaveView() override;

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _costText;
    Wired<RewardsContentComponent> _rewardsContent;
};

/// The callback runs once the popup has been told to close.
void ShowShopPurchasePopup(NavigationManager& navigation, ConfirmPurchasePopupInfo info);

}  // namespace Havrel
