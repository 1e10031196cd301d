#pragma once

#include "core/events/Event.h"
#include "game/ui/widgets/animation/LegacyAnimationHandle.h"

namespace Havrel {

/// A clip whose end is told once, to those who listen by then.
class IntroductionFadeHandle : public LegacyAnimationHandle {
public:
    Event<> OnAnimationEnd;

    void ClearAnimationEndAction() { OnAnimationEnd.Clear(); }

protected:
    void OnAnimationEnded() override {
        OnAnimationEnd();
        ClearAnimationEndAction();
    }
};

class PoolableLegacyAnimationHandle final : public IntroductionFadeHandle {};

}  // namespace Havrel
