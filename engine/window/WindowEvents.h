#pragma once

#include "engine/math/Vector2.h"

struct SDL_Window;
union SDL_Event;

namespace Ostrel {

class FrameLoop;

/// Tells the game what happens to its window as a phone would: the mouse is a finger, Escape the back key,
/// and to be minimised or closed is to go into the background.
class WindowEvents {
public:
    WindowEvents(SDL_Window* window, FrameLoop& loop) noexcept : _window(window), _loop(loop) {}

    /// All that has happened since the last time.
    void HandOn();

private:
    void HandOn(const SDL_Event& event);
    void WindowChanged(int what);
    void KeyPressed(int code, bool isRepeated, bool withControl);
    void SetPaused(bool isPaused);
    Vector2 OnScreen(int x, int y) const;

    SDL_Window* _window;
    FrameLoop& _loop;
    bool _isPaused = false;
    bool _hasFocus = true;
};

}  // namespace Ostrel
