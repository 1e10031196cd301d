#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/Namespaces.h"

struct SDL_Window;

namespace Ostrel {

class FrameLoop;

/// Where a person plays: it shows the frames, hands on mouse and keyboard, and sounds if the machine can.
class Window {
public:
    /// Upright like a phone, as high as suits the display. None where there is no display. From now on it is
    /// the frame loop's screen.
    static std::unique_ptr<Window> Open(const std::string& title);

    Window(const Window&) = delete;
    ~Window();

    /// Runs the frames at their pace until the game quits, which closing the window asks it to.
    void Play(FrameLoop& loop, const std::function<void()>& beforeEachFrame = {});
    void CallToFront() const;

private:
    explicit Window(SDL_Window* window) noexcept : _window(window) {}

    bool IsMinimized() const;
    /// How long a frame should take, in seconds.
    double FrameTime() const;

    SDL_Window* _window;
};

}  // namespace Ostrel
