#pragma once

#include "engine/animation/Animator.h"
#include "engine/math/GlobalRandom.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Begins an idle animation somewhere in its course, so that copies of it don't move in step.
class AnimRandomTime final : public Component {
public:
    Wired<Animator> Target;
    /// From X to Y, in lengths of the clip.
    Vector2 Phases{0, 100};

    void OnStarted() override {
        Target->Play(Target->CurrentState().Name, 0, GlobalRandom::Range(Phases.X, Phases.Y));
    }
};

}  // namespace Havrel
