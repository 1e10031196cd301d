#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Cheers every second cascade of a move.
class BattleComboHandler final : public Component {
public:
    static constexpr int MaxComboSteps = 10;

    static void Build(Builder<BattleComboHandler>& ui);

    /// After the one that is playing.
    void PlayComboClip(int comboNumber);

private:
    Routine Play(int comboNumber);

    Wired<GameObject> _body;
    Wired<Label> _flavorText;
    Wired<Label> _comboText;
    Wired<ClipPlayer> _animator;
};

}  // namespace Havrel
