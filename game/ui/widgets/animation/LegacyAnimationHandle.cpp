/*
 * Waits by checking a flag once a frame, for at least one frame even when it is cleared at once.
 */
#include "game/ui/widgets/animation/LegacyAnimationHandle.h"

namespace Havrel {

Routine LegacyAnimationHandle::Initialize() {
    IsPlaying = true;
    do {
        co_yield NextFrame;
    } while (IsPlaying);
    OnAnimationEnded();
}

void LegacyAnimationHandle::OnEvent(const AnimationEvent& event) {
    OnAnimationEvent(event);
    AnimationEventTriggered(event.Argument);
}

}  // namespace Havrel
