/*
 * Declares a popup that only reports the wish to close; whoever listens to ClosePressed has to
 * hide it.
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

    NotCloned<Event<>> ClosePressed;

    // Until this has run, the texts lack their multipliers.
    void InitializeView(const BattleConfig& config) const;

private:
    void OnClosePressed() { ClosePressed(); }

    Wired<TextComponent> _weakDamageText;
    Wired<TextComponent> _strongDamageText;
    Wired<TextComponent> _tooltipWeakText;
    Wired<TextComponent> _tooltipStrongText;
};

}  // namespace Havrel
