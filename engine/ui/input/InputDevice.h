#pragma once

#include <string>

#include "core/events/Event.h"
#include "engine/math/Vector2.h"
#include "engine/ui/input/Key.h"

namespace Ostrel {

/// Where a window or a test puts what the player does. The game hears of it with the next frame; of one
/// finger it sees at most one phase in a frame, and the rest waits. Positions are pixels from the lower left
/// corner.
class InputDevice {
public:
    static void Press(int finger, Vector2 position);
    /// Nothing happens for a finger that isn't down.
    static void Move(int finger, Vector2 position);
    static void Release(int finger, Vector2 position);
    /// Ends the touch without a click, as when the window loses the focus.
    static void Cancel(int finger);

    /// Above 0 the wheel was turned away from the player.
    static void Scroll(Vector2 position, float notches);

    static void Type(std::string text);
    static void PressKey(Key key);

    /// The player has copied or cut that text.
    static Event<std::string>& Copied();
};

}  // namespace Ostrel
