/*
 * Declares a dialog that is filled once from the battle config and reports through an event that
 * it wants to be closed.
 */
#pragma once

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct BattleConfig;

/// Explains which colour beats which, and by how much.
class ColorWheelMenu final : public Component {
public:
    static void Build(Builder<ColorWheelMenu>& ui);

    // Nothing here hides the menu itself; that is left to the listeners.
    Event<> ClosePressed;

    void InitializeView(const BattleConfig& config);
    bool IsInitialized() const noexcept { return _isInitialized; }
    void Clear() { ClosePressed.Clear(); }

private:
    void OnInfoButtonPressed(bool isAboutStrong) const;
    void OnPopupClosePressed() const { _sharedPopupBackground->SetActive(false); }

    Wired<TextComponent> _weakDamageText;
    Wired<TextComponent> _strongDamageText;
    Wired<TextComponent> _tooltipWeakText;
    Wired<TextComponent> _tooltipStrongText;
    Wired<GameObject> _sharedPopupBackground;
    // Set at the end of InitializeView. Clear drops the listeners but leaves this as it is.
    bool _isInitialized = false;
};

}  // namespace Havrel
