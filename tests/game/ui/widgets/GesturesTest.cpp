/*
 * Plays presses, drags, wheel turns and pinches into a simulated stage and checks which events
 * come out. Pad and SceneCamera turn their callbacks into words added to a Heard string, so kind
 * and order of events compare as plain text. Taking that string with std::exchange also empties
 * it, and the next expectation sees only what came since.
 */
#include <gmock/gmock.h>

#include "engine/ui/input/InputDevice.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/input/LongPressFeedback.h"
#include "game/ui/widgets/input/LongPressOverlay.h"
#include "game/ui/widgets/input/PointerHandler.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

class Pad : public Component {
public:
    static void Build(Builder<Pad>& ui) { ui->Button = ui.Size(300); }

    void Listen(ControlEvent<>& event, const char* name) { event.AddBoundCall({this, &Pad::Note, name}); }
    void Note(const char* name) { Heard += name; }

    Wired<InteractiveButton> Button;
    std::string Heard;
};

class Gestures : public testing::Test, public Stage {
protected:
    // The switch is static and one test turns it off, so it is turned on before each test;
    // otherwise results would hang on test order.
    Gestures() { InteractiveButton::ToggleLongPressEnabled(true); }

    std::string AfterHolding(double seconds) {
        Player.HoldAt(Player.CenterOf("Pad"), seconds);
        // With a double tap listener a single tap is held back for a while; 0.3 s lets it through
        // before the string is taken.
        Player.Wait(0.3);
        return std::exchange(Target.Heard, {});
    }

    Pad& Target = Show<Pad>();
    LongPressFeedback& Feedback =
        *Show<LongPressOverlay>().GetGameObject()->GetComponentInChildren<LongPressFeedback>(true);
};

TEST_F(Gestures, HowLongAPressLastsDecidesWhatItIs) {
    Target.Listen(Target.Button->LongPressEvent, "long");
    // While nobody listens for a click, even a press of no length is reported as a long one.
    EXPECT_EQ(AfterHolding(0), "long");
    Target.Listen(Target.Button->ClickEvent, "tap");
    // 0.3 s is too long for a tap and too short for a long press, so nothing is heard; 2.0 s gives
    // "long" once, not repeatedly.
    for (const auto& [seconds, heard] : {std::pair(0.15, "tap"), {0.3, ""}, {0.55, "long"}, {2.0, "long"}}) {
        EXPECT_EQ(AfterHolding(seconds), heard) << seconds;
        EXPECT_FALSE(Feedback.Started()) << seconds;
    }
    InteractiveButton::ToggleLongPressEnabled(false);
    EXPECT_EQ(AfterHolding(1), "");
    Target.Button->Interactable = false;
    EXPECT_EQ(AfterHolding(0), "");
}

TEST_F(Gestures, TheFeedbackShowsUnderTheFinger) {
    Target.Listen(Target.Button->LongPressEvent, "long");
    // Off the pad's centre, so feedback that merely sat in the middle would fail.
    const Vector2 finger = Player.CenterOf("Pad") + Vector2{100, 50};
    InputDevice::Press(0, finger);
    Player.Wait(0.3);
    EXPECT_EQ(Player.CenterOf("LongPressFeedback"), finger);
}

TEST_F(Gestures, ATapWaitsForASecondOne) {
    Target.Listen(Target.Button->ClickEvent, "tap");
    Target.Listen(Target.Button->DoubleTapEvent, "double");
    Player.Tap("Pad");
    EXPECT_EQ(Target.Heard, "");
    EXPECT_EQ(AfterHolding(0), "double");
    EXPECT_EQ(AfterHolding(0), "tap");
}

class SceneCamera : public PointerHandler {
public:
    std::string Heard;

private:
    void OnPinch(float closer) override { Heard += closer > 0 ? "in " : "out "; }
    void OnPinchEnd() override { Heard += "pinched "; }
    void OnWheel(Vector2, float notches) override { Heard += notches > 0 ? "nearer " : "farther "; }
    void OnPointerClick(Vector2) override { Heard += "click "; }
    void OnPointerUp() override { Heard += "up "; }
    void OnBeginDrag(Vector3) override { Heard += "begin "; }
    void OnDrag(Vector3) override { Heard += "drag "; }
    void OnEndDrag() override { Heard += "end "; }
};

TEST(SceneGestures, AreThoseThatBeginBesideTheInterface) {
    Stage stage;
    stage.Show([](const Node::Box& ui) { ui.Hud().IconButton("Menu", "menu"); });
    auto& camera = *GameObject::Create("Camera")->AddComponent<SceneCamera>();
    const auto heard = [&] {
        stage.Player.Step(2);
        return std::exchange(camera.Heard, {});
    };
    // Moving 10 units still makes a click; 40 units over four frames make a drag, whose "up" comes
    // before its "end".
    stage.Player.DragFrom({100, 100}, {10, 0});
    EXPECT_EQ(heard(), "click up ");
    stage.Player.DragFrom({100, 100}, {40, 0}, 4.0 / 60);
    EXPECT_EQ(heard(), "begin drag drag up end ");
    stage.Player.Drag("Menu", {300, 0});
    EXPECT_EQ(heard(), "");
    InputDevice::Scroll({100, 100}, 1);
    EXPECT_EQ(heard(), "nearer ");
    InputDevice::Press(0, {100, 100});
    InputDevice::Press(1, {200, 100});
    // The gap grows from 100 to 200, which OnPinch receives as a value not above zero, once in
    // each of the two frames.
    InputDevice::Move(1, {300, 100});
    EXPECT_EQ(heard(), "out out ");
    InputDevice::Release(1, {300, 100});
    EXPECT_EQ(heard(), "out pinched ");
}

}  // namespace
}  // namespace Havrel
