/*
 * Opens the game's window and runs the frame loop in it. Open starts the library, creates the
 * window and tells Screen its size; if any of this leaves no window, it shuts the library down
 * again. Play then repeats the same steps until the loop stops: fit the screen, hand on events,
 * step the game, feed sound, show the picture, and sleep for the rest of the frame.
 */
#include "engine/window/Window.h"

#include <SDL.h>
#include <chrono>
#include <thread>

#include "engine/application/Application.h"
#include "engine/application/Screen.h"
#include "engine/drawing/FramePainter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/window/Presenter.h"
#include "engine/window/Speaker.h"
#include "engine/window/WindowEvents.h"

namespace Ostrel {

namespace {

// The video system must be running, as the driver has no name before.
bool HasDisplay() {
    // Without one, the library falls back on drivers that show nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

SDL_Window* Create(const std::string& title) {
    SDL_Rect room{0, 0, 540, 1040};
    SDL_GetDisplayUsableBounds(0, &room);
    // The window is 9 by 16 steps. A usable height of 1040 gives (1040 - 80) / 16 = 60, thus 540
    // by 960. The limits keep it between 270 by 480 and 1080 by 1920.
    const int step = std::clamp((room.h - 80) / 16, 30, 120);
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 9 * step,
                            16 * step, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

void FitScreen(SDL_Window* window) {
    int width = 0;
    int height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    // A size of 0 is passed over, so Screen keeps the last one that could be drawn to.
    if (width > 0 && height > 0 && (width != Screen::Width() || height != Screen::Height()))
        Screen::SetSize(width, height);
}

/// How much smaller than the window to draw, where the processor has to.
float Coarseness() {
    const auto& most = Application::Options().RenderResolution;
    const float width = std::min(Screen::Size().X, Screen::Size().Y);
    // With a limit of 540 and a shorter side of 1080 this is 0.5. It never goes above 1, so
    // nothing is drawn larger than the window.
    return most ? std::min(static_cast<float>(most->Width) / width, 1.f) : 1;
}

void KeepAwake(bool isAwake) {
    if (isAwake == !SDL_IsScreenSaverEnabled()) return;
    isAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace

std::unique_ptr<Window> Window::Open(const std::string& title) {
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // Closing the window then arrives only as a window event, which leaves it to WindowEvents
    // whether the game quits.
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
    SDL_Window* const window = SDL_Init(SDL_INIT_VIDEO) == 0 && HasDisplay() ? Create(title) : nullptr;
    if (!window) {
        SDL_Quit();
        return nullptr;
    }
    // We draw by hand only where there is no card, and thus nothing to accelerate. But Wayland takes pictures
    // in no other way.
    if (SDL_GetCurrentVideoDriver() != std::string_view("wayland"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    FitScreen(window);
    SDL_DisplayMode display{};
    if (SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &display) == 0)
        Screen::SetDisplay({display.w, display.h});
    // The constructor is private, out of reach for std::make_unique.
    return std::unique_ptr<Window>(new Window(window));
}

Window::~Window() {
    SDL_DestroyWindow(_window);
    SDL_Quit();
}

void Window::Play(FrameLoop& loop, const std::function<void()>& beforeEachFrame) {
    using Clock = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<double>;

    // The presenter and the speaker live only as long as this call, so they are gone before the
    // destructor destroys the window and shuts down the library.
    Presenter presenter(_window);
    // Only now, for a graphics card makes the window anew.
    SDL_SetWindowMinimumSize(_window, 270, 480);
    Speaker speaker;
    FramePainter painter;
    WindowEvents events(_window, loop);
    for (auto last = Clock::now(); loop.IsRunning();) {
        const auto now = Clock::now();
        // This comes before the events, since mouse positions are scaled to the screen's size.
        FitScreen(_window);
        events.HandOn();
        if (beforeEachFrame) beforeEachFrame();
        // The step gets the time from the start of the previous frame to the start of this one,
        // sleep included.
        loop.Step(Seconds(now - std::exchange(last, now)).count());
        // A minimised window is still stepped, but neither fed nor drawn. A note that it was
        // uncovered waits until it is shown again.
        if (!IsMinimized()) {
            speaker.Feed();
            if (events.TakeUncovered()) presenter.Forget();
            presenter.Show(painter.Paint(presenter.HasCard() ? 1 : Coarseness()));
        }
        KeepAwake(Application::Options().KeepsScreenAwake);
        // A little short: where showing waits for the display, that sets the pace.
        std::this_thread::sleep_until(now + Seconds(FrameTime() - 0.001));
    }
}

void Window::CallToFront() const {
    if (IsMinimized()) SDL_RestoreWindow(_window);
    SDL_RaiseWindow(_window);
}

bool Window::IsMinimized() const { return (SDL_GetWindowFlags(_window) & SDL_WINDOW_MINIMIZED) != 0; }

double Window::FrameTime() const {
    if (IsMinimized()) return 0.1;
    if (const int rate = Application::Options().TargetFrameRate; rate > 0) return 1.0 / rate;
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(_window), &mode);
    // The rate stays 0 if the display doesn't tell it, and 60 is taken instead.
    return 1.0 / (mode.refresh_rate > 0 ? mode.refresh_rate : 60);
}

}  // namespace Ostrel
