/*
 * Builds and plays the stroke of a synergy group and gives the object back to its pool, where
 * _uses tells one use from the next.
 */
#include "game/features/battle-view/effects/SynergyStrokeVfx.h"

#include <utility>

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"

namespace Havrel {

void SynergyStrokeVfx::Build(Builder<SynergyStrokeVfx>& ui) {
    const auto stroke =
        ui.Backdrop("panel fill=#FFD35C00 border=#FFF3B0,#FFB42A borderWidth=8 radius=28").Cover(8);
    stroke->IsHitTarget = false;
    ui.Clip(ClipBuilder("Intro", 0.35f)
                .Scale(stroke, {1.25f, 1}, {.Ease = Ease::OutBack})
                .Alpha(stroke, {0, 1}))
        .Clip(ClipBuilder("QuietIntro").Scale(stroke, {1}).Alpha(stroke, {1}))
        .Clip(ClipBuilder("Cast", 0.35f).Scale(stroke, {1, 1.3f}).Alpha(stroke, {1, 0}));
    ui->_animation = ui;
}

Routine SynergyStrokeVfx::PlayCastFeedback(Handler<> setPortraitsAction) {
    // Remembers this use: if Stop raises _uses from 3 to 4 during the clip, the routine must not
    // stop the next user's stroke.
    const int use = _uses;
    const auto cast = _animation->Play("Cast");
    co_yield NextFrame;
    setPortraitsAction();
    while (cast->KeepWaiting())
        co_yield NextFrame;
    if (use == _uses) Stop();
}

void SynergyStrokeVfx::Stop() {
    ++_uses;
    // Emptied before the call, so that an action set while it runs isn't lost.
    std::exchange<Handler<Ref<SynergyStrokeVfx>>>(PoolAction, nullptr)(this);
}

}  // namespace Havrel
