/*
 * Builds the input of one frame from the queued signals. BeginFrame clears what the last frame
 * left and then takes signals in order until one has to wait, which holds back all behind it.
 * Keys, text and the wheel reach the router while the queue is read, touches only afterwards.
 */
#include "engine/ui/input/InputState.h"

#include <algorithm>

namespace Ostrel {

namespace {

bool HasEnded(const Touch& touch) {
    return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled;
}

}  // namespace

void InputState::BeginFrame() {
    _keys.clear();
    _wheel = {};
    std::erase_if(_touches, HasEnded);
    for (Touch& touch : _touches)
        touch = {touch.Finger, TouchPhase::Stationary, touch.Position};
    _router.BeginFrame();

    while (!_signals.empty() &&
           std::visit([this](const auto& signal) { return Take(signal); }, _signals.front()))
        _signals.pop_front();
    for (const Touch& touch : _touches)
        _router.Route(touch);
}

bool InputState::WasPressed(Key key) const noexcept { return std::ranges::find(_keys, key) != _keys.end(); }

bool InputState::Take(const Touch& signal) {
    const auto touch = std::ranges::find(_touches, signal.Finger, &Touch::Finger);
    if (touch == _touches.end()) {
        if (signal.Phase == TouchPhase::Began) _touches.push_back(signal);
        return true;
    }
    const bool isMove = signal.Phase == TouchPhase::Moved || signal.Phase == TouchPhase::Began;
    // Only moves join within a frame. A press, a move and a release sent together therefore take
    // three frames: Began, Moved, Ended.
    if (touch->Phase != TouchPhase::Stationary && !(isMove && touch->Phase == TouchPhase::Moved))
        return false;
    if (isMove && signal.Position == touch->Position) return true;
    touch->Phase = isMove ? TouchPhase::Moved : signal.Phase;
    if (signal.Phase == TouchPhase::Canceled) return true;
    // Joined moves add up: from 10 to 13 and on to 18 gives 3 + 5 = 8.
    touch->Delta += signal.Position - touch->Position;
    touch->Position = signal.Position;
    return true;
}

bool InputState::Take(const Input::Wheel& wheel) {
    if (!_router.Scroll(wheel.Position, wheel.Notches))
        _wheel = {wheel.Position, _wheel.Notches + wheel.Notches};
    return true;
}

bool InputState::Take(Key key) {
    // A second Back waits, since WasPressed can't tell two from one. A Back that the router took
    // isn't in _keys and holds up nothing.
    if (key == Key::Back && WasPressed(key)) return false;
    if (!_router.PressKey(key)) _keys.push_back(key);
    return true;
}

bool InputState::Take(const std::string& text) {
    _router.Type(text);
    return true;
}

}  // namespace Ostrel
