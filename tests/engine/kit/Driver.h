#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <string_view>

#include "engine/loop/FrameLoop.h"
#include "engine/math/Vector2.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

/// Plays the game as a person does, with real touches and keys. Elements are named by paths (`FindShown`).
/// What acts on an element first waits for it, and what can't be done throws, which fails the test.
class Driver {
public:
    static constexpr double FrameSeconds = 1.0 / 60;
    static constexpr int UsualPatience = 2400;

    explicit Driver(FrameLoop& loop) : _loop(loop) {}

    void Step(int frames = 1);
    void Wait(double seconds);

    /// Runs frames until it holds. Frames slow down to real time by and by, so that other threads and servers
    /// get their turn. At the limit it tells what is shown and what the animators play, and saves a picture.
    void WaitUntil(std::string_view what, const std::function<bool()>& holds);
    GameObject& WaitFor(std::string_view path);
    void WaitUntilGone(std::string_view path);

    /// At the element's centre, once that is in view and nothing else would get the touch. Two taps are never
    /// a double click.
    void Tap(std::string_view path) { Hold(path, 0); }
    void Hold(std::string_view path, double seconds);
    /// In pixels; Y points up.
    void Drag(std::string_view path, Vector2 by, double seconds = 0.1);

    void TapAt(Vector2 point) { HoldAt(point, 0); }
    void HoldAt(Vector2 point, double seconds);
    void DragFrom(Vector2 point, Vector2 by, double seconds = 0.1);

    /// Taps the field and writes on at its end.
    void Type(std::string_view path, std::string text);
    void Enter();
    void Back();

    // These don't wait.
    bool Sees(std::string_view path) const { return Count(path) > 0; }
    int Count(std::string_view path) const;
    GameObject& Get(std::string_view path) const;
    /// Of the first label on or below the element, with its tags.
    std::string TextOf(std::string_view path) const;
    Vector2 CenterOf(std::string_view path) const;

    /// Draws the screen into the pictures folder of the build, and tells the file.
    std::string SavePicture(std::string_view name) const;

    /// In frames.
    int Patience = UsualPatience;
    /// Whether there has been an error that nobody has taken. What a test waits for then hardly ever comes,
    /// so it waits only a few seconds more.
    std::function<bool()> HasFailed;
    /// While this holds, as when a server's answer is on its way, the frames of any wait take no time:
    /// otherwise the game's time-outs would race the machine.
    std::function<bool()> HoldsTime;
    /// Adds to the report of a wait that failed: the stack of views, say.
    std::function<std::string()> DescribeMore;

private:
    Vector2 Reach(std::string_view path);
    bool StepHeld(std::chrono::steady_clock::time_point atMostUntil);
    bool RunUntil(const std::function<bool()>& holds);
    [[noreturn]] void GiveUp(const std::string& reason) const;

    FrameLoop& _loop;
    /// Of the last moments, each with its time.
    std::vector<std::pair<Vector2, double>> _taps;
};

}  // namespace Ostrel
