#pragma once

#include "core/routines/Routine.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Now and then has an idle animation do something else: it sets the trigger "toBreak".
class AnimBreak final : public Component {
public:
    Wired<Animator> Target;
    float MinimumDelay = 10;
    float MaximumDelay = 20;

    void OnStarted() override;

private:
    Routine BreakNowAndThen();
};

}  // namespace Havrel
