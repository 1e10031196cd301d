/*
 * Answers each call from the InputState that LoopLocal gives, and holds nothing itself. Touches,
 * pressed keys and the wheel come from that state; clicks, the selection and what a finger came
 * down on are matters of its router.
 */
#include "engine/ui/input/Input.h"

#include <algorithm>

#include "engine/loop/LoopLocal.h"
#include "engine/ui/input/InputState.h"

namespace Ostrel {

// The span looks into the state's own vector, which the next BeginFrame changes, so it mustn't be
// kept beyond the frame.
std::span<const Touch> Input::Touches() { return LoopLocal<InputState>().Touches(); }

bool Input::IsOverInterface(int finger) { return LoopLocal<InputState>().Router().IsOverInterface(finger); }

bool Input::IsStray(int finger) { return LoopLocal<InputState>().Router().IsStray(finger); }

bool Input::IsDoubleClick() { return LoopLocal<InputState>().Router().IsDoubleClick(); }

bool Input::IsClick() { return LoopLocal<InputState>().Router().IsClick(); }

void Input::PassClickTo(GameObject& control) { LoopLocal<InputState>().Router().PassClickTo(control); }

void Input::KeepPressed(Task<> work) { LoopLocal<InputState>().Router().KeepPressed(std::move(work)); }

bool Input::WasPressed(Key key) { return LoopLocal<InputState>().WasPressed(key); }

const Input::Wheel& Input::TurnedWheel() { return LoopLocal<InputState>().TurnedWheel(); }

GameObject* Input::Selected() { return LoopLocal<InputState>().Router().Selected(); }

void Input::Select(GameObject* object) { LoopLocal<InputState>().Router().Select(object); }

}  // namespace Ostrel
