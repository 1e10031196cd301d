#pragma once

#include <deque>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/ui/input/InputRouter.h"
#include "engine/ui/input/Key.h"
#include "engine/ui/input/Touch.h"

namespace Ostrel {

/// Turns the signals of the device into the touches and keys of each frame. Nothing outside the engine uses
/// it.
class InputState {
public:
    struct Wheel {
        Vector2 Position;
        float Notches = 0;
    };
    using Signal = std::variant<Touch, Wheel, Key, std::string>;

    void Send(Signal signal) { _signals.push_back(std::move(signal)); }
    void BeginFrame();

    std::span<const Touch> Touches() const noexcept { return _pinch.empty() ? _touches : _pinch; }
    bool WasPressed(Key key) const noexcept;
    InputRouter& Router() noexcept { return _router; }

private:
    // False when the signal has to wait for the next frame.
    bool Take(const Touch& signal);
    bool Take(const Wheel& wheel);
    bool Take(Key key);
    bool Take(const std::string& text);

    std::deque<Signal> _signals;
    std::vector<Touch> _touches;
    std::vector<Touch> _pinch;  // the two fingers that the wheel stands for
    std::vector<Key> _keys;
    InputRouter _router;
};

}  // namespace Ostrel
