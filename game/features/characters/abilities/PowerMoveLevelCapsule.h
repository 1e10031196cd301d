/*
 * Declares one capsule of the track. It keeps no level or state of its own: the owning panel
 * passes these to Initialize, and selection is set apart from them, so it can move without a
 * redraw.
 */
#pragma once

#include "game/ui/puppets/effects/BaseMfx.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// One level on the track of an ability.
class PowerMoveLevelCapsule final : public Component {
public:
    static void Build(Builder<PowerMoveLevelCapsule>& ui);

    void Initialize(int level, bool isNextUpgrade, bool isBlocked, Color color) const;
    void SetSelected(bool isSelected) const { _selection->SetActive(isSelected); }
    void PlayUpgradeAnimation(Handler<> onEnd) const;

private:
    Wired<TextComponent> _levelText;
    Wired<Image> _capsuleBg;
    Wired<GameObject> _glow;
    Wired<GameObject> _selection;
    Wired<BaseMfx> _upgradeAnimation;
};

}  // namespace Havrel
