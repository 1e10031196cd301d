/*
 * Keeps a dot's state in its animation controller alone, so what State returns and what is played
 * come from one place.
 */
#pragma once

#include "game/ui/widgets/animation/AnimationStateController.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

enum class ProgressDotState { Inactive, Active, Completed };

/// One step of a dotted bar.
class ProgressBarDotComponent : public Component {
public:
    static void Build(Builder<ProgressBarDotComponent>& ui);

    ProgressDotState State() const noexcept { return _animationStateController.CurrentState; }
    void SetStateByProgression(int index, int current);

    // Being enabled plays the current state's clip again, without a new call of
    // SetStateByProgression.
    void OnEnabled() override { _animationStateController.PlayCurrentAnimation(); }

private:
    AnimationStateController<ProgressDotState> _animationStateController;
};

}  // namespace Havrel
