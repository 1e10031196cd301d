#pragma once

#include <span>

#include "core/tasks/Task.h"
#include "engine/ui/input/Key.h"
#include "engine/ui/input/Touch.h"

namespace Ostrel {

class GameObject;

/// What the player does in this frame, for those who look for themselves. Controls are told.
class Input {
public:
    struct Wheel {
        Vector2 Position;
        /// Above 0 it was turned away from the player.
        float Notches = 0;
    };

    /// In the order in which they began. One that ends is here for a last time.
    static std::span<const Touch> Touches();

    /// Whether the finger came down on an element that catches touches.
    static bool IsOverInterface(int finger);

    /// Whether the finger came down for the second half of a double click whose first half has opened or
    /// uncovered another screen there. That is no click on what is there now.
    static bool IsStray(int finger);

    /// Whether the click that is being handled follows a touch of the same spot so soon that it may be meant
    /// for what was there before.
    static bool IsDoubleClick();

    /// Whether a click is being handled.
    static bool IsClick();
    /// For what stands before a control and clicks it in the player's place.
    static void PassClickTo(GameObject& control);

    /// The click that is being handled lasts until the work has ended: its control can't be used until then,
    /// and what comes up in its place at the end gets a double click. Does nothing without a click.
    static void KeepPressed(Task<> work);

    static bool WasPressed(Key key);

    /// As it was turned beside the interface, where nothing scrolls.
    static const Wheel& TurnedWheel();

    /// The object whose components get what is typed: the control that was pressed last, or none.
    static GameObject* Selected();
    static void Select(GameObject* object);
};

}  // namespace Ostrel
