#pragma once

#include <deque>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/ui/input/Input.h"
#include "engine/ui/input/InputRouter.h"

namespace Ostrel {

/// Turns the signals of the device into the touches and keys of each frame. Nothing outside the engine uses
/// it.
class InputState {
public:
    using Signal = std::variant<Touch, Input::Wheel, Key, std::string>;

    void Send(Signal signal) { _signals.push_back(std::move(signal)); }
    void BeginFrame();

    std::span<const Touch> Touches() const noexcept { return _touches; }
    const Input::Wheel& TurnedWheel() const noexcept { return _wheel; }
    bool WasPressed(Key key) const noexcept;
    InputRouter& Router() noexcept { return _router; }

private:
    // False when the signal has to wait for the next frame.
    bool Take(const Touch& signal);
    bool Take(const Input::Wheel& wheel);
    bool Take(Key key);
    bool Take(const std::string& text);

    std::deque<Signal> _signals;
    std::vector<Touch> _touches;
    Input::Wheel _wheel;
    std::vector<Key> _keys;
    InputRouter _router;
};

}  // namespace Ostrel
