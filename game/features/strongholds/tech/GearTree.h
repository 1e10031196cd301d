#pragma once

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Fades all that is on its node.
class GearTree final : public Component {
public:
    static void Build(Builder<GearTree>& ui);

    // The callback stays until it is replaced.
    void FadeIn(Handler<> completeCallback);
    void FadeOut(Handler<> completeCallback = {});

private:
    Wired<Animator> _animator;
    Event<> _fadeInCompleteCallback;
    Event<> _fadeOutCompleteCallback;
};

}  // namespace Havrel
