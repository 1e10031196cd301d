#pragma once

#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The ring that fills under a finger that is held. There is one; without it no long press ever fires.
class LongPressFeedback : public Component {
public:
    static void Build(Builder<LongPressFeedback>& ui);

    /// In milliseconds. A press that lasts longer than the first is no tap.
    int MinHoldThresholdForFeedback = 100;
    int AnimationDuration = 500;

    bool Started() const noexcept { return _started; }
    void StartAnimation(Vector2 screenPosition);
    void StopAnimation();
    void SetCanvas(Canvas* canvas) { _canvas = canvas; }
    void OnAnimationDone();

    void OnCreated() override;

private:
    Linked<Canvas> _canvas;
    Wired<Animator> _animator;
    bool _started = false;
};

}  // namespace Havrel
