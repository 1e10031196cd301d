#pragma once

#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

/// A rating whose stars drop in one after the other, whenever it is shown.
class StarReveal : public StarTierComponent {
public:
    static void Build(Builder<StarReveal>& ui);
};

}  // namespace Havrel
