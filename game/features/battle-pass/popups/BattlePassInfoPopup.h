/*
 * Declares a popup with fixed content: the view is complete after Build, so the handler hands it
 * no data and just answers how it behaves among other popups.
 */
#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The rules of the pass.
class BattlePassInfoPopupView final : public PopupViewBase {
public:
    static void Build(Builder<BattlePassInfoPopupView>& ui);
};

class BattlePassInfoPopupHandler final : public PopupHandlerBase<BattlePassInfoPopupView> {
public:
    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
};

}  // namespace Havrel
