/*
 * Counts down the hits that a weak spot still takes: SetHitsToStun keeps number and label
 * together, Hit takes one off and plays the clip, and at zero ShouldBeRemoved turns true.
 */
#include "game/features/battle-view/hud/panels/RaidBossWeakSpotUi.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RaidBossWeakSpotUi::Build(Builder<RaidBossWeakSpotUi>& ui) {
    ui.AsOverlay().Size(110);
    ui.Icon("shape ring", 110).Tint(Theme::Warning).Plays(Pulse(0.8f, 1.15f));
    ui->_counter = ui.Number().FontSize(48);
    ui->_animation = ui.Clip(ClipBuilder("Hit", 0.25f).Scale(Itself, {1.5f, 1}));
}

void RaidBossWeakSpotUi::SetHitsToStun(int hits) {
    _hitsLeft = hits;
    _counter->SetText(std::to_string(hits));
}

void RaidBossWeakSpotUi::Hit() {
    SetHitsToStun(_hitsLeft - 1);
    _animation->Play();
}

}  // namespace Havrel
