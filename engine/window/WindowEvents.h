#pragma once

#include <utility>

#include "core/life/Ref.h"
#include "engine/math/Vector2.h"
#include "support/time/WallClock.h"

struct SDL_Window;
union SDL_Event;

namespace Ostrel {

class FrameLoop;

/// Tells the game what happens to its window as a phone would: the mouse is a finger, Escape the back key,
/// and to be minimised or closed, or to sleep with the computer, is to go into the background.
class WindowEvents : public Trackable {
public:
    WindowEvents(SDL_Window* window, FrameLoop& loop);

    /// All that has happened since the last time.
    void HandOn();
    /// Whether the window has lost some of its picture since the last time.
    bool TakeUncovered() noexcept { return std::exchange(_isUncovered, false); }

private:
    void HandOn(const SDL_Event& event);
    void WindowChanged(int what);
    static void KeyPressed(int code, int modifiers, bool isRepeated);
    void Close();
    void SetPaused(bool isPaused);
    Vector2 OnScreen(int x, int y) const;

    SDL_Window* _window;
    FrameLoop& _loop;
    MonotonicTime _latest = WallClock::Steady();
    bool _isPaused = false;
    bool _hasFocus = true;
    bool _isUncovered = false;
};

}  // namespace Ostrel
