#include "engine/window/WindowEvents.h"

#include <SDL.h>
#include <utility>

#include "engine/application/Application.h"
#include "engine/application/Screen.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/input/InputDevice.h"

namespace Ostrel {

namespace {

constexpr int Mouse = 0;

constexpr std::pair<int, Key> Keys[] = {
    {SDLK_ESCAPE, Key::Back},         {SDLK_RETURN, Key::Enter},  {SDLK_KP_ENTER, Key::Enter},
    {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},         {SDLK_HOME, Key::Home},     {SDLK_END, Key::End}};

void Paste() {
    char* const text = SDL_GetClipboardText();
    if (text && *text) InputDevice::Type(text);
    SDL_free(text);
}

}  // namespace

void WindowEvents::HandOn() {
    for (SDL_Event event; SDL_PollEvent(&event);)
        HandOn(event);
}

void WindowEvents::HandOn(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            SetPaused(true);
            return Application::Quit();
        case SDL_WINDOWEVENT:
            return WindowChanged(event.window.event);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return (event.button.state == SDL_PRESSED ? InputDevice::Press : InputDevice::Release)(
                Mouse, OnScreen(event.button.x, event.button.y));
        case SDL_MOUSEMOTION:
            return InputDevice::Move(Mouse, OnScreen(event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            return InputDevice::Scroll(OnScreen(event.wheel.mouseX, event.wheel.mouseY),
                                       event.wheel.preciseY);
        case SDL_TEXTINPUT:
            return InputDevice::Type(event.text.text);
        case SDL_KEYDOWN:
            return KeyPressed(event.key.keysym.sym, event.key.repeat, event.key.keysym.mod & KMOD_CTRL);
    }
}

void WindowEvents::WindowChanged(int what) {
    switch (what) {
        case SDL_WINDOWEVENT_MINIMIZED:
            return SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
            return SetPaused(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST:
            const bool hasFocus = what == SDL_WINDOWEVENT_FOCUS_GAINED;
            if (!hasFocus) InputDevice::Cancel(Mouse);
            if (std::exchange(_hasFocus, hasFocus) != hasFocus) _loop.SetFocus(hasFocus);
    }
}

void WindowEvents::KeyPressed(int code, bool isRepeated, bool withControl) {
    if (withControl && code == SDLK_v) return Paste();
    for (const auto& [known, key] : Keys) {
        // A key that is held a little too long must not close one screen after another.
        if (known == code && !(isRepeated && (key == Key::Back || key == Key::Enter)))
            InputDevice::PressKey(key);
    }
}

void WindowEvents::SetPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) != isPaused) _loop.SetPaused(isPaused);
}

Vector2 WindowEvents::OnScreen(int x, int y) const {
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    return Scale({(x + 0.5f) / width, 1 - (y + 0.5f) / height}, Screen::Size());
}

}  // namespace Ostrel
