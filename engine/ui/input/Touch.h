#pragma once

#include "engine/math/Vector2.h"

namespace Ostrel {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

/// A finger on the screen, in pixels from the lower left corner. The mouse is finger 0.
struct Touch {
    int Finger = 0;
    TouchPhase Phase = TouchPhase::Began;
    Vector2 Position;
    /// Since the last frame.
    Vector2 Delta;
};

}  // namespace Ostrel
