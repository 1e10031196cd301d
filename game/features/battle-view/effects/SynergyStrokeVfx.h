#pragma once

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// The stroke around the portraits of a synergy group. Whoever takes it from a pool gives it its size.
class SynergyStrokeVfx final : public Component {
public:
    static void Build(Builder<SynergyStrokeVfx>& ui);

    /// Returns it to its pool. It runs once, and is to be set for each use.
    NotCloned<Handler<Ref<SynergyStrokeVfx>>> PoolAction;

    void PlayIntro(bool playFeedback) { _animation->Play(playFeedback ? "Intro" : "QuietIntro"); }
    Routine PlayCastFeedback(Handler<> setPortraitsAction);
    void Stop();

private:
    Wired<ClipPlayer> _animation;
    int _uses = 0;
};

}  // namespace Havrel
