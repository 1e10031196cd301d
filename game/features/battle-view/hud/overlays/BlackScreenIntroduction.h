#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Covers the battle until it begins, and again at the end of the very first one.
class BlackScreenIntroduction final : public Component {
public:
    static void Build(Builder<BlackScreenIntroduction>& ui);

    Routine PlayIntroductionFading();
    Routine PlayOutroFading();

private:
    Wired<ClipPlayer> _animation;
    Wired<GameObject> _victory;
};

}  // namespace Havrel
