#pragma once

#include "game/features/battle-view/hud/IBattleSpeed.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The button that speeds a battle up. While that is locked, it tells what unlocks it.
class BattleSpeedUi final : public Component {
public:
    static void Build(Builder<BattleSpeedUi>& ui);

    void Initialize(Ref<IBattleSpeed> speed);

private:
    void OnPressed();
    void HideToolTip() { _tooltip->SetActive(false); }
    void UpdateButtonText() const;

    Wired<Label> _label;
    Wired<GameObject> _lock;
    Wired<GameObject> _tooltip;
    Wired<Label> _tooltipText;
    Ref<IBattleSpeed> _speed;
};

}  // namespace Havrel
