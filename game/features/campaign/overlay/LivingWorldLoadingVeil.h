#pragma once

#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A dark cover for the map, which is there at once or fades in.
class LivingWorldLoadingVeil final : public Component {
public:
    static void Build(Builder<LivingWorldLoadingVeil>& ui);

    void PlayFadeIn() const { _animator->Play("Fade"); }
    void ShowVeil() const { _animator->Play("Visible"); }

private:
    Wired<Animator> _animator;
};

}  // namespace Havrel
