/*
 * Plays the game as a user would, for tests: it finds elements by path, waits for them, touches
 * them and types. The waits come down to stepping the loop frame by frame until a condition holds,
 * and a wait that runs out ends in GiveUp, which throws with a description of the screen and a
 * picture. Touches by path first go through Reach, which yields a point only once the element can
 * be hit and lies still. Input is put into InputDevice and followed by a step, so that the game
 * has seen it when the call returns.
 */
#include "tests/engine/kit/Driver.h"

#include <fmt/core.h>
#include <gtest/gtest.h>
#include <thread>

#include "core/errors/Errors.h"
#include "engine/animation/Animator.h"
#include "engine/application/Screen.h"
#include "engine/loop/Time.h"
#include "engine/objects/FindObjects.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/input/HitTest.h"
#include "engine/ui/input/InputDevice.h"
#include "engine/ui/input/InputRouter.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/engine/kit/Pictures.h"

namespace Ostrel {

namespace {

using namespace std::chrono_literals;

constexpr auto LongestHold = 60s;
// Longer than it takes the game to begin anew twice.
constexpr int PatienceAfterError = 900;

// Elements with a RectTransform are measured by their rectangle, others by their position as the
// main camera sees it.
Vector2 Center(const GameObject& element) {
    if (const RectTransform* const rect = element.GetRectTransform())
        return rect->LocalToScreen(rect->LocalRect().Center());
    return Camera::Main()->WorldToScreenPoint(element.GetTransform()->Position()).XY();
}

bool TakesPresses(const GameObject& object) { return object.GetComponent<IPointerHandler>() != nullptr; }

/// A touch is the element's when it lands on it or, for a part of a control, on that control.
bool Gets(const GameObject& element, const GameObject* hit) {
    // Where nothing is hit, only an object outside the user interface can still be meant.
    if (!hit) return !element.GetRectTransform();
    if (hit->GetTransform()->IsChildOf(element.GetTransform())) return true;
    // A label on a button may be named although the button gets the touch. An element that takes
    // presses itself has to be hit itself and not through what it lies in.
    return !TakesPresses(element) && element.GetTransform()->IsChildOf(hit->GetTransform());
}

// Moves each list around the element whose content holds it, from the innermost outwards. An
// object without a RectTransform has no such list and is left alone.
void ScrollIntoView(const GameObject& element) {
    const RectTransform* const rect = element.GetRectTransform();
    for (const Transform* at = rect ? rect->Parent() : nullptr; at; at = at->Parent()) {
        const auto* const list = at->GetGameObject()->GetComponent<ScrollView>();
        if (!list || !list->Content || !rect->IsChildOf(list->Content.Get())) continue;
        const Rect& view = list->View().LocalRect();
        const Vector2 center = list->BoundsInView(*rect).Center();
        if (view.Contains(center)) continue;
        const Rect bounds = list->ContentBounds();
        // Aims at the middle of the view but goes no further than the content's edges. With a view
        // from 0 to 100, content from 0 to 300 and the element at 280, the middle would need -230;
        // the limit is 100 - 300 = -200, which brings the element to 80.
        const Vector2 way =
            Min(Max(view.Center() - center, view.Max() - bounds.Max()), view.Min() - bounds.Min());
        list->Content->SetAnchoredPosition(list->Content->AnchoredPosition() +
                                           Vector2{list->Horizontal ? way.X : 0, list->Vertical ? way.Y : 0});
    }
}

std::string DescribeScreen() {
    std::string text = "\nCanvases, from the back:";
    for (const Canvas* canvas : Canvas::InDrawOrder())
        text += "\n  " + PathOf(*canvas->GetGameObject());
    text += "\nAnimators:";
    for (const Animator* animator : FindComponents<Animator>()) {
        // Layers are checked first, so an animator without one is never asked for its state.
        if (animator->LayerCount() == 0 || animator->CurrentState().Length == 0) continue;
        const AnimatorState state = animator->CurrentState();
        text += fmt::format("\n  {}: {} at {:.2f}", PathOf(*animator->GetGameObject()), state.Name,
                            state.NormalizedTime);
    }
    return text;
}

int FramesIn(double seconds) { return static_cast<int>(std::ceil(seconds / Driver::FrameSeconds - 1e-6)); }

}  // namespace

void Driver::Step(int frames) {
    for (int i = 0; i < frames; ++i)
        _loop.Step(FrameSeconds);
}

// While the game holds time, the loop runs with steps of no length, so work goes on but no game
// time passes. Callers don't count such steps as frames. Once the deadline in real time is over it
// returns false, and normal frames follow even if time is still held.
bool Driver::StepHeld(std::chrono::steady_clock::time_point atMostUntil) {
    if (!HoldsTime || !HoldsTime() || std::chrono::steady_clock::now() >= atMostUntil) return false;
    std::this_thread::sleep_for(200us);
    _loop.Step(0);
    return true;
}

void Driver::Wait(double seconds) {
    const auto heldAtMostUntil = std::chrono::steady_clock::now() + LongestHold;
    for (int frames = FramesIn(seconds); frames > 0;) {
        if (StepHeld(heldAtMostUntil)) continue;
        Step();
        --frames;
    }
}

bool Driver::RunUntil(const std::function<bool()>& holds) {
    const auto heldAtMostUntil = std::chrono::steady_clock::now() + LongestHold;
    int patience = Patience;
    // The condition is checked before the first step, so one that already holds costs no frame.
    for (int frame = 0; !holds();) {
        if (StepHeld(heldAtMostUntil)) continue;
        // Taking the smaller value fixes the limit at the first failure: seen at frame 100 it
        // becomes 1000 at most, and the 1001 of the next frame changes nothing.
        if (HasFailed && HasFailed()) patience = std::min(patience, frame + PatienceAfterError);
        if (++frame > patience) return false;
        // The first 89 frames run at full speed. After that real time is given to work that
        // doesn't depend on frames, more of it from frame 400 on.
        if (frame >= 90) std::this_thread::sleep_for(frame < 400 ? 2ms : 16ms);
        Step();
    }
    return true;
}

// Always leaves by an exception, and callers rely on that to go no further with an element or
// label they didn't find.
void Driver::GiveUp(const std::string& reason) const {
    const auto* const test = testing::UnitTest::GetInstance()->current_test_info();
    const std::string picture = SavePicture(fmt::format("failed/{}", test ? test->name() : "driver"));
    throw TimeoutException(fmt::format("{}{}\n{}\nPicture: {}", reason, DescribeScreen(),
                                       DescribeMore ? DescribeMore() : "", picture));
}

void Driver::WaitUntil(std::string_view what, const std::function<bool()>& holds) {
    if (!RunUntil(holds)) GiveUp(fmt::format("Waited in vain until {}.", what));
}

GameObject& Driver::WaitFor(std::string_view path) {
    WaitUntil(fmt::format("'{}' is shown", path), [&] { return Sees(path); });
    // No frame passes between the wait and this lookup, so what was just seen is still there.
    return Get(path);
}

void Driver::WaitUntilGone(std::string_view path) {
    WaitUntil(fmt::format("'{}' is gone", path), [&] { return !Sees(path); });
}

Vector2 Driver::Reach(std::string_view path) {
    WaitFor(path);
    std::optional<Vector2> point;
    std::string obstacle;
    const auto hasComeToRest = [&] {
        // One that still slides in would be gone from under the finger.
        const std::optional<Vector2> former = std::exchange(point, std::nullopt);
        const auto elements = FindShown(path);
        for (const GameObject* element : elements) {
            const GameObject* const hit = HitTest(Center(*element));
            if (Gets(*element, hit) && Rect::At({}, Screen::Size()).Contains(Center(*element))) {
                point = Center(*element);
                return former && Distance(*former, *point) < 2;
            }
            // Just the first match is named as blocked in the message, and it is also the one
            // scrolled to below.
            if (element == elements.front()) obstacle = hit ? "'" + PathOf(*hit) + "'" : "nothing";
        }
        if (!elements.empty()) ScrollIntoView(*elements.front());
        return false;
    };
    if (!RunUntil(hasComeToRest)) GiveUp(fmt::format("A touch on '{}' would go to {}.", path, obstacle));
    // Has a value here, since the condition holds only after setting it.
    return *point;
}

void Driver::Hold(std::string_view path, double seconds) {
    Vector2 point = Reach(path);
    // Two taps close together in both time and place would be taken for a double click.
    const auto isTooSoon = [&](const auto& tap) {
        return tap.second + InputRouter::DoubleClickPause > Time::RealNow() &&
               Distance(point, tap.first) < InputRouter::DoubleClickReach;
    };
    if (std::ranges::any_of(_taps, isTooSoon)) {
        Wait(InputRouter::DoubleClickPause);
        // The element may have moved during the pause, so its point is looked up again.
        point = Reach(path);
    }
    HoldAt(point, seconds);
    // Taps too old to be half of a double click are dropped, which keeps the list short.
    std::erase_if(
        _taps, [](const auto& tap) { return tap.second + InputRouter::DoubleClickPause <= Time::RealNow(); });
    _taps.emplace_back(point, Time::RealNow());
}

void Driver::Drag(std::string_view path, Vector2 by, double seconds) { DragFrom(Reach(path), by, seconds); }

void Driver::HoldAt(Vector2 point, double seconds) {
    InputDevice::Press(0, point);
    // The additional frame lets the game see the finger down even when the hold lasts 0 seconds.
    Step(1 + FramesIn(seconds));
    InputDevice::Release(0, point);
    Step();
}

void Driver::DragFrom(Vector2 point, Vector2 by, double seconds) {
    InputDevice::Press(0, point);
    Step();
    // At least one move is made, so a drag of no duration still covers its way.
    const int frames = std::max(FramesIn(seconds), 1);
    for (int frame = 1; frame <= frames; ++frame) {
        // Worked out from the start each time instead of adding up steps, so the last move lands
        // exactly on the target. By 100 in 4 frames gives 25, 50, 75 and 100.
        InputDevice::Move(0, point + by * (static_cast<float>(frame) / static_cast<float>(frames)));
        Step();
    }
    InputDevice::Release(0, point + by);
    Step();
}

void Driver::Type(std::string_view path, std::string text) {
    // The tap comes first, so that the element can take the focus before the text is sent.
    Tap(path);
    InputDevice::Type(std::move(text));
    Step();
}

void Driver::Enter() {
    InputDevice::PressKey(Key::Enter);
    Step();
}

void Driver::Back() {
    InputDevice::PressKey(Key::Back);
    Step();
}

int Driver::Count(std::string_view path) const { return static_cast<int>(FindShown(path).size()); }

// Looks at the present frame without waiting, unlike WaitFor, and takes the first of several
// matches.
GameObject& Driver::Get(std::string_view path) const {
    const auto found = FindShown(path);
    if (found.empty()) GiveUp(fmt::format("'{}' isn't shown.", path));
    return *found.front();
}

std::string Driver::TextOf(std::string_view path) const {
    const auto* const label = Get(path).GetComponentInChildren<Label>();
    if (!label) GiveUp(fmt::format("'{}' shows no text.", path));
    return label->Text();
}

// Doesn't wait, scroll or check that a touch would arrive there, as Reach does.
Vector2 Driver::CenterOf(std::string_view path) const { return Center(Get(path)); }

std::string Driver::SavePicture(std::string_view name) const { return SaveScreenPicture(name); }

}  // namespace Ostrel
