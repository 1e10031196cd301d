#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The mark on a raid boss that tiles have to hit, with the hits that it still takes.
class RaidBossWeakSpotUi final : public Component {
public:
    static void Build(Builder<RaidBossWeakSpotUi>& ui);

    void SetHitsToStun(int hits);
    void Hit();
    bool ShouldBeRemoved() const noexcept { return _hitsLeft <= 0; }

private:
    Wired<Label> _counter;
    Wired<ClipPlayer> _animation;
    int _hitsLeft = 0;
};

}  // namespace Havrel
