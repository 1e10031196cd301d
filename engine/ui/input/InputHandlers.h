#pragma once

#include <string_view>

#include "engine/math/Vector2.h"
#include "engine/ui/input/Key.h"

namespace Ostrel {

// What a component implements to be told of input. A touch goes to the frontmost element that catches it, and
// from there up to the first object with a component that takes that kind of event.

/// In pixels from the lower left corner of the screen.
struct PointerEvent {
    int Finger = 0;
    Vector2 Position;
    /// Since the last frame.
    Vector2 Delta;
    Vector2 PressPosition;
};

class IPointerHandler {
public:
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Also when a drag takes the touch away.
    virtual void OnPointerUp(const PointerEvent&) {}
    /// After the finger has been lifted from the element that it pressed.
    virtual void OnPointerClick(const PointerEvent&) {}
    /// What its click has begun goes on, or has ended.
    virtual void OnKeptPressed(bool /*isKept*/) {}

protected:
    ~IPointerHandler() = default;
};

class IDragHandler {
public:
    /// A finger has come down that may begin a drag.
    virtual void OnPotentialDrag(const PointerEvent&) {}
    /// False leaves the drag to a handler further up, if one wants it.
    virtual bool WantsDrag(const PointerEvent&) const { return true; }

    virtual void OnBeginDrag(const PointerEvent&) {}
    /// For each frame in which the finger has moved, the first one too.
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}

protected:
    ~IDragHandler() = default;
};

class IScrollHandler {
public:
    virtual void OnScroll(float notches) = 0;
    virtual bool ScrollsVertically() const = 0;

protected:
    ~IScrollHandler() = default;
};

/// Its object is selected by a press on it, and no longer by a press elsewhere.
class ISelectHandler {
public:
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
    virtual void OnTyped(std::string_view /*text*/) {}
    /// Also for what is selected below it. True keeps the key from the rest of the game.
    virtual bool OnKey(Key) { return false; }

protected:
    ~ISelectHandler() = default;
};

}  // namespace Ostrel
