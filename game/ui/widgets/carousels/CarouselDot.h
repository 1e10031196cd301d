#pragma once

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Stands for one page of a carousel.
class CarouselDot : public Component {
public:
    static void Build(Builder<CarouselDot>& ui);

    void SetActiveState(bool active) const;

private:
    Wired<GameObject> _activatedState;
    Wired<GameObject> _deactivatedState;
};

}  // namespace Havrel
