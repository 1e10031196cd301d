#pragma once

#include "engine/application/ApplicationOptions.h"
#include "engine/math/Rect.h"

namespace Ostrel {

/// What the game is shown on, in pixels from the lower left corner. It is 1080 by 1920 until a window or a
/// test says otherwise.
class Screen {
public:
    static int Width();
    static int Height();
    static Vector2 Size();
    /// The part that no notch or rounded corner covers.
    static Rect SafeArea();
    /// The whole display that the window lies on; without a window, that is the screen.
    static Resolution Display();

    /// All of it is safe after this.
    static void SetSize(int width, int height);
    static void SetSafeArea(Rect area);
    static void SetDisplay(Resolution display);
};

}  // namespace Ostrel
