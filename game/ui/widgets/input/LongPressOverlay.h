#pragma once

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The canvas in front of all others that holds the game's one `LongPressFeedback`.
class LongPressOverlay : public Component {
public:
    static void Build(Builder<LongPressOverlay>& ui);

    /// One that outlives scene loads.
    static void Create();
};

}  // namespace Havrel
