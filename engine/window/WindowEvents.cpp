/*
 * Turns the library's events into calls to the input device, the frame loop and the application.
 * HandOn is to be called once a frame: it first looks for a long gap since the last call, then
 * empties the event queue. Pausing goes through SetPaused and focus through a similar check, so
 * the loop hears only of changes. Whatever spoils the picture is noted in _isUncovered, for the
 * owner of the presenter to act on.
 */
#include "engine/window/WindowEvents.h"

#include <SDL.h>
#include <utility>

#include "engine/application/Application.h"
#include "engine/application/Screen.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/input/InputDevice.h"

namespace Ostrel {

namespace {

// The mouse is a single pointer, and only its left button presses.
constexpr int Mouse = 0;
/// No frame takes as long.
constexpr TimeSpan ShortestSleep = std::chrono::seconds(5);

// A Modifier of 0 fits whatever else is held. Otherwise one of its bits is enough, as KMOD_CTRL
// and KMOD_SHIFT each stand for the left and the right key.
struct KnownKey {
    int Code;
    int Modifier;
    Key Meaning;
};

/// Of two with the same code, the one with the modifier comes first.
constexpr KnownKey Keys[] = {{SDLK_a, KMOD_CTRL, Key::SelectAll},
                             {SDLK_c, KMOD_CTRL, Key::Copy},
                             {SDLK_x, KMOD_CTRL, Key::Cut},
                             {SDLK_LEFT, KMOD_SHIFT, Key::SelectLeft},
                             {SDLK_RIGHT, KMOD_SHIFT, Key::SelectRight},
                             {SDLK_HOME, KMOD_SHIFT, Key::SelectHome},
                             {SDLK_END, KMOD_SHIFT, Key::SelectEnd},
                             {SDLK_LEFT, 0, Key::Left},
                             {SDLK_RIGHT, 0, Key::Right},
                             {SDLK_HOME, 0, Key::Home},
                             {SDLK_END, 0, Key::End},
                             {SDLK_ESCAPE, 0, Key::Back},
                             {SDLK_RETURN, 0, Key::Enter},
                             {SDLK_KP_ENTER, 0, Key::Enter},
                             {SDLK_TAB, 0, Key::Tab},
                             {SDLK_BACKSPACE, 0, Key::Backspace},
                             {SDLK_DELETE, 0, Key::Delete}};

void Paste() {
    // The text belongs to the caller, who has to free it even when it is empty.
    char* const text = SDL_GetClipboardText();
    if (text && *text) InputDevice::Type(text);
    SDL_free(text);
}

}  // namespace

WindowEvents::WindowEvents(SDL_Window* window, FrameLoop& loop) : _window(window), _loop(loop) {
    InputDevice::Copied() += {this, [](const std::string& text) { SDL_SetClipboardText(text.c_str()); }};
}

void WindowEvents::HandOn() {
    // A computer tells its programs neither that it goes to sleep nor that it has woken up.
    const MonotonicTime now = WallClock::Steady();
    // Both values are read before the loop changes anything. A running game gets true, then false,
    // and a paused one false, then true, so either hears of a pause and ends as it began.
    if (now - std::exchange(_latest, now) >= ShortestSleep) {
        // A window that is minimised stays so.
        for (const bool isPaused : {!_isPaused, _isPaused})
            SetPaused(isPaused);
    }
    for (SDL_Event event; SDL_PollEvent(&event);)
        HandOn(event);
}

void WindowEvents::HandOn(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:  // by a signal
            return Close();
        case SDL_WINDOWEVENT:
            return WindowChanged(event.window.event);
        // The card has lost what was drawn, so the next picture must be shown even if the list is
        // the same.
        case SDL_RENDER_TARGETS_RESET:
            _isUncovered = true;
            return;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return (event.button.state == SDL_PRESSED ? InputDevice::Press : InputDevice::Release)(
                Mouse, OnScreen(event.button.x, event.button.y));
        case SDL_MOUSEMOTION:
            return InputDevice::Move(Mouse, OnScreen(event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            // The precise value keeps the fractions that touchpads and fine wheels report.
            return InputDevice::Scroll(OnScreen(event.wheel.mouseX, event.wheel.mouseY),
                                       event.wheel.preciseY);
        case SDL_TEXTINPUT:
            return InputDevice::Type(event.text.text);
        // Characters arrive as text input above; this is for keys that act, such as arrows and
        // shortcuts.
        case SDL_KEYDOWN:
            return KeyPressed(event.key.keysym.sym, event.key.keysym.mod, event.key.repeat);
    }
}

void WindowEvents::WindowChanged(int what) {
    switch (what) {
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_EXPOSED:
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            _isUncovered = true;
            return;
        case SDL_WINDOWEVENT_CLOSE:
            // If the game wants to ask first, closing acts like the Back key, and quitting is up
            // to whatever handles that.
            return Application::Options().AsksBeforeClosing ? InputDevice::PressKey(Key::Back) : Close();
        case SDL_WINDOWEVENT_MINIMIZED:
            return SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        // A minimised window can come back maximised. For one that wasn't paused, SetPaused does
        // nothing.
        case SDL_WINDOWEVENT_MAXIMIZED:
            return SetPaused(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
        case SDL_WINDOWEVENT_FOCUS_LOST:
            const bool hasFocus = what == SDL_WINDOWEVENT_FOCUS_GAINED;
            // The button may be released over another window without our hearing of it, so a press
            // that is under way is given up.
            if (!hasFocus) InputDevice::Cancel(Mouse);
            if (std::exchange(_hasFocus, hasFocus) != hasFocus) _loop.SetFocus(hasFocus);
    }
}

void WindowEvents::KeyPressed(int code, int modifiers, bool isRepeated) {
    // Pasting isn't in the table, since it types text instead of pressing a key. It also repeats
    // while the keys are held.
    if (code == SDLK_v && (modifiers & KMOD_CTRL)) return Paste();
    // The first match wins: Shift and Left give SelectLeft, while Left alone, or with Ctrl, falls
    // through to the later entry.
    const auto* const known = std::ranges::find_if(Keys, [=](const KnownKey& key) {
        return key.Code == code && (key.Modifier == 0 || (modifiers & key.Modifier));
    });
    if (known == std::end(Keys)) return;
    // A key that is held a little too long must not close one screen after another.
    if (isRepeated && (known->Meaning == Key::Back || known->Meaning == Key::Enter)) return;
    InputDevice::PressKey(known->Meaning);
}

void WindowEvents::Close() {
    // The loop hears of the pause before the application is asked to quit, unless it was paused
    // already.
    SetPaused(true);
    Application::Quit();
}

void WindowEvents::SetPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) != isPaused) _loop.SetPaused(isPaused);
}

Vector2 WindowEvents::OnScreen(int x, int y) const {
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    // The mouse counts from the top in window units, the screen from the bottom in pixels. Half a
    // unit is added to hit the middle. In a window of 540 by 960 with a screen of 1080 by 1920,
    // the mouse at (0, 0) becomes (1, 1919).
    return Scale({(x + 0.5f) / width, 1 - (y + 0.5f) / height}, Screen::Size());
}

}  // namespace Ostrel
