/*
 * Declares the PvP explanation popup: a view with fixed content, and a handler that adds nothing
 * but leave to back out.
 */
#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Explains PvP in a few lines.
class PvPInfoPopupView final : public PopupViewBase {
public:
    static void Build(Builder<PvPInfoPopupView>& ui);
};

class PvPInfoPopupHandler final : public PopupHandlerBase<PvPInfoPopupView> {
public:
    bool CanBackOut() const override { return true; }
};

}  // namespace Havrel
