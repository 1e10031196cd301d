/*
 * Turns each call into a signal at the end of the queue of the InputState that Input reads. The
 * signals wait there in order until InputState::BeginFrame takes them.
 */
#include "engine/ui/input/InputDevice.h"

#include "engine/loop/LoopLocal.h"
#include "engine/ui/input/InputState.h"

namespace Ostrel {

namespace {

struct Clipboard {
    Event<std::string> Copied;
};

void Send(InputState::Signal signal) { LoopLocal<InputState>().Send(std::move(signal)); }

}  // namespace

void InputDevice::Press(int finger, Vector2 position) { Send(Touch{finger, TouchPhase::Began, position}); }
void InputDevice::Move(int finger, Vector2 position) { Send(Touch{finger, TouchPhase::Moved, position}); }
void InputDevice::Release(int finger, Vector2 position) { Send(Touch{finger, TouchPhase::Ended, position}); }
// The position can be left out: for a cancel, InputState::Take keeps the last one of the touch.
void InputDevice::Cancel(int finger) { Send(Touch{finger, TouchPhase::Canceled}); }
void InputDevice::Scroll(Vector2 position, float notches) { Send(Input::Wheel{position, notches}); }
void InputDevice::Type(std::string text) { Send(std::move(text)); }
void InputDevice::PressKey(Key key) { Send(key); }
Event<std::string>& InputDevice::Copied() { return LoopLocal<Clipboard>().Copied; }

}  // namespace Ostrel
