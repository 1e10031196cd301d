/*
 * Plays a user's touches and keys against buttons, lists, sliders and text fields, and checks
 * which control reacts and how. Input is queued through the Driver or straight through
 * InputDevice, a step of the loop hands it to the controls, and their events write into counters
 * and lists that the tests compare. The fixture gives each test a fresh loop, driver, page and
 * click count. Most positions are screen coordinates around {540, 960}, the middle of the page.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/input/HitArea.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/InputDevice.h"
#include "engine/ui/input/InputRouter.h"
#include "tests/engine/kit/Driver.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Adds a HitArea so that the bare rectangle can be touched without a picture. The object belongs
// to the scene, so callers keep only a plain pointer.
RectTransform* NewArea(std::string name, Transform* parent, Vector2 size) {
    GameObject* const object = GameObject::CreateRect(std::move(name), parent);
    object->GetRectTransform()->SetSizeDelta(size);
    object->AddComponent<HitArea>();
    return object->GetRectTransform();
}

template <class T>
T* New(std::string name, Transform* parent, Vector2 size = {200, 100}) {
    return NewArea(std::move(name), parent, size)->GetGameObject()->AddComponent<T>();
}

// Stands for a component of a template. CheckTemplate counts its wired members from 1 in the order
// of declaration, so Plus is member 1 and Minus is member 2.
class Counter : public Component {
public:
    void Add(int amount) { Count += amount; }

    int Count = 0;
    Wired<Button> Plus;
    Wired<Button> Minus;
};

class Controls : public testing::Test {
protected:
    Controls() { Player.Patience = 5; }

    // Each click adds to Clicks before listeners that a test attaches later. Tests that need two
    // counts therefore add their own listener to the returned button.
    Button* NewButton(Transform* parent) {
        auto* const button = New<Button>("Button", parent);
        button->Clicked += [this] { ++Clicks; };
        return button;
    }

    ScrollView* NewList(Transform* parent, Vector2 contentSize) {
        auto* const list = New<ScrollView>("List", parent, {400, 400});
        list->Content = NewArea("Content", list->GetTransform(), contentSize);
        // Without inertia the content stops where the finger lets go, so a test can compare its
        // position with the length of the drag.
        list->Inertia = false;
        return list;
    }

    // Has to come before Player, which is built from it.
    FrameLoop Loop;
    Driver Player{Loop};
    Transform* Page = GameObject::CreateRect("Page")->AddComponent<Canvas>()->GetTransform();
    int Clicks = 0;
};

// A path of 5 still counts as a click and leaves the list in place. One of 40 scrolls by the whole
// 40, including the part before it was known to be a drag, and the button hears nothing of it.
TEST_F(Controls, APressInAListClicksUnlessItMoves) {
    ScrollView* const list = NewList(Page, {400, 1000});
    NewButton(list->Content.Get());
    Player.Drag("Button", {0, 5});
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(list->Content->AnchoredPosition().Y, 0);
    Player.Drag("Button", {0, 40});
    EXPECT_EQ(Clicks, 1);
    EXPECT_NEAR(list->Content->AnchoredPosition().Y, 40, 0.01);
}

TEST_F(Controls, ADoubleClickIsTwoTouchesOfOneSpotWhateverAnotherFingerDoes) {
    std::vector<bool> clicks;
    NewButton(Page)->Clicked += [&] { clicks.push_back(Input::IsDoubleClick()); };
    const Vector2 spot = Player.CenterOf("Button");
    // Each case taps First, perhaps taps elsewhere with no button beneath, waits for Pause and
    // taps the middle of the button. A distance of 60 is still the same spot and 90 is not; a
    // pause of 0.4 still joins the taps and 0.5 parts them.
    const struct {
        Vector2 First;
        double Pause;
        bool DrumsElsewhere;
        bool IsDouble;
    } cases[] = {{spot, 0, false, true},
                 {spot + Vector2{60, 0}, 0.1, false, true},
                 {spot, 0.4, true, true},
                 {spot, 0.5, false, false},
                 {spot - Vector2{90, 0}, 0, false, false}};
    for (const auto& [first, pause, drumsElsewhere, isDouble] : cases) {
        // Keeps the last tap of the former case from forming a double click with the first tap of
        // this one.
        Player.Wait(1);
        Player.TapAt(first);
        if (drumsElsewhere) Player.TapAt({100, 100});
        Player.Wait(pause);
        Player.TapAt(spot);
        EXPECT_EQ(clicks.back(), isDouble) << pause << " s";
    }
    EXPECT_FALSE(Input::IsDoubleClick());
}

TEST_F(Controls, AClickLastsUntilItsWorkHasEnded) {
    const TaskCompletionSource<> work;
    Button* const button = NewButton(Page);
    // The button stays pressed until the task ends. The source is completed only near the end of
    // the test, so the second tap, a second later, must not click.
    button->Clicked += [&] { Input::KeepPressed(work.Task()); };
    const Vector2 spot = Player.CenterOf("Button");
    Player.TapAt(spot);
    Player.Wait(1);
    Player.TapAt(spot);
    EXPECT_EQ(Clicks, 1);

    // One that has been hidden meanwhile is a new one.
    button->GetGameObject()->SetActive(false);
    Player.Step();
    button->GetGameObject()->SetActive(true);
    Player.Wait(1);
    Player.TapAt(spot);
    EXPECT_EQ(Clicks, 2);

    // Whoever drums on it until then is still at it.
    Player.Wait(2);
    Player.TapAt(spot);
    Player.Wait(0.7);
    work.SetResult();
    // The last tap on the held button lies 0.7 + 0.3 = 1 second back, too long for a double click,
    // but the work ended only 0.3 seconds ago. The next tap has to count as a double click, so the
    // pause runs from the end of the work.
    Player.Wait(0.3);
    bool isDouble = false;
    button->Clicked += [&] { isDouble = Input::IsDoubleClick(); };
    Player.TapAt(spot);
    EXPECT_EQ(Clicks, 3);
    EXPECT_TRUE(isDouble);
}

TEST_F(Controls, ADoubleClickPressesNothingOnTheScreenThatItOpensOrUncovers) {
    auto* const popup = New<Canvas>("Popup", nullptr);
    popup->SortingOrder = 1;
    const auto show = [&](bool isOpen) { popup->GetGameObject()->SetActive(isOpen); };
    NewButton(Page)->Clicked += [&] { show(true); };
    int closes = 0;
    New<Button>("Close", popup->GetTransform())->Clicked += [&] {
        ++closes;
        show(false);
    };
    show(false);

    const Vector2 spot = Player.CenterOf("Button");
    // In the first round the first tap opens the popup and the second must not press Close, which
    // now lies under the finger. In the second round the first tap closes the popup and the second
    // must not press the uncovered button, so Clicks stays at 1.
    for (const int expectedCloses : {0, 1}) {
        Player.Wait(1);
        Player.TapAt(spot);
        Player.TapAt(spot);
        EXPECT_EQ(Clicks, 1);
        EXPECT_EQ(closes, expectedCloses);
    }

    // Nor on the next popup, which has the same canvas.
    show(true);
    Player.Wait(1);
    Player.TapAt(spot);
    show(true);
    Player.TapAt(spot);
    EXPECT_EQ(closes, 2);
    show(false);

    // Nor on a scene.
    Page->GetGameObject()->SetActive(false);
    // With popup and page both hidden nothing of the interface is under the finger. The press
    // still follows the last tap closely, so it has to be marked as stray for whatever reads
    // touches in the scene.
    InputDevice::Press(0, spot);
    Player.Step();
    EXPECT_TRUE(Input::IsStray(0));
}

TEST_F(Controls, ADragGoesToTheListThatRunsItsWay) {
    ScrollView* const list = NewList(Page, {400, 1000});
    ScrollView* const strip = NewList(list->Content.Get(), {1000, 400});
    // Turns the inner list into a horizontal one by exchanging its two directions.
    std::swap(strip->Horizontal, strip->Vertical);
    // Both drags begin on the strip. The first runs mostly upwards and has to reach the outer
    // list, the second mostly sideways and stays with the strip; the small sideways and upward
    // parts must not move the other list.
    Player.DragFrom({540, 960}, {10, 60});
    Player.DragFrom({540, 960}, {-80, 10});
    EXPECT_NEAR(list->Content->AnchoredPosition().Y, 60, 0.01);
    EXPECT_NEAR(strip->Content->AnchoredPosition().X, -80, 0.01);
}

TEST_F(Controls, AFlungListCoastsAndSpringsBackToItsEnd) {
    ScrollView* const list = NewList(Page, {400, 1000});
    list->Inertia = true;
    list->SetVerticalPosition(1);
    // The content is 1000 high in a view of 400, which leaves 600 to scroll, or 300 either way
    // from the middle. Position 1 is therefore -300 and position 0 is 300, and the drag by 300
    // ends at 0, halfway.
    EXPECT_EQ(list->Content->AnchoredPosition().Y, -300);
    Player.DragFrom({540, 900}, {0, 300});
    EXPECT_NEAR(list->VerticalPosition(), 0.5, 0.1);
    Player.Wait(3);
    EXPECT_NEAR(list->VerticalPosition(), 0, 1e-4);
    EXPECT_EQ(list->Velocity, Vector2::Zero());
}

TEST_F(Controls, WhatLiesInFrontGetsTheTouch) {
    Button* const button = NewButton(Page);
    auto* const cover = New<Canvas>("Cover", nullptr);
    cover->SortingOrder = 1;
    EXPECT_THAT([&] { Player.Tap("Button"); },
                ThrowsMessage<TimeoutException>(HasSubstr("would go to 'Cover'")));
    auto* const group = cover->GetGameObject()->AddComponent<CanvasGroup>();

    // Each way lets touches through the cover when on, and puts the cover back when off, so that
    // the next way starts from a covered button.
    const std::pair<const char*, std::function<void(bool)>> waysToPass[] = {
        {"order", [&](bool on) { cover->SortingOrder = on ? -1 : 1; }},
        {"disabled", [&](bool on) { cover->SetEnabled(!on); }},
        {"no input", [&](bool on) { cover->TakesInput = !on; }},
        {"group", [&](bool on) { group->BlocksInput = !on; }},
        {"layer", [&](bool on) { cover->GetGameObject()->SetLayer(on ? Layer::HiddenUI : Layer::UI); }}};
    for (const auto& [name, pass] : waysToPass) {
        for (const bool on : {true, false}) {
            Clicks = 0;
            pass(on);
            // Without this pause the tap could count as the second of a double click and be kept
            // from a button that has just been uncovered.
            Player.Wait(InputRouter::DoubleClickPause);
            // Taps a place and not the control by name, because Tap throws while the cover is in
            // front, as checked above.
            Player.TapAt(Player.CenterOf("Button"));
            EXPECT_EQ(Clicks, on ? 1 : 0) << name;
        }
    }

    cover->SetEnabled(false);
    button->SetInteractable(false);
    Player.Tap("Button");
    button->SetInteractable(true);
    Page->GetGameObject()->AddComponent<CanvasGroup>()->IsInteractable = false;
    Player.Tap("Button");
    EXPECT_EQ(Clicks, 0);
}

TEST_F(Controls, AClickWithinOneFrameShowsBothPhases) {
    NewButton(Page);
    // Both events are queued before any frame runs. The frames have to show them one after the
    // other, or code that looks only once a frame would miss the beginning of the touch.
    InputDevice::Press(0, {540, 960});
    InputDevice::Release(0, {540, 960});
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        Player.Step();
        ASSERT_EQ(Input::Touches().size(), 1u);
        EXPECT_EQ(Input::Touches()[0].Phase, phase);
        EXPECT_TRUE(Input::IsOverInterface(0));
    }
    EXPECT_EQ(Clicks, 1);
}

TEST_F(Controls, ABoundCallFollowsTheCloneAndOutlastsListeners) {
    auto* const original = GameObject::CreateRectTemplate("Counter")->AddComponent<Counter>();
    original->Plus = New<Button>("Plus", original->GetTransform());
    // The call is bound to the original. Instantiate has to point both it and Plus at the clone,
    // so a tap on the clone adds 5 there and leaves the original at 0.
    original->Plus->Clicked.AddBoundCall({original, &Counter::Add, 5});
    const Counter* const clone = Instantiate(original, Page);
    clone->Plus->Clicked += [this] { ++Clicks; };
    // Takes away the listener added just before but not the bound call, so Clicks stays at 0 while
    // Count still rises.
    clone->Plus->Clicked.RemoveAllListeners();
    Player.Tap("Counter/Plus");
    EXPECT_EQ(clone->Count, 5);
    EXPECT_EQ(original->Count + Clicks, 0);

    EXPECT_THAT(CheckTemplate(*original->GetGameObject()),
                ElementsAre("Wired member 2 of the Counter on 'Counter', a Button, isn't set."));
    original->Minus = clone->Plus;
    EXPECT_THAT(CheckTemplate(*original->GetGameObject()),
                ElementsAre(HasSubstr("lies outside the template")));
}

TEST_F(Controls, ASliderFollowsTheFingerWithinItsLimits) {
    auto* const slider = New<Slider>("Slider", Page);
    slider->Handle = NewArea("Handle", slider->GetTransform(), {20, 20});
    slider->WholeNumbers = true;
    slider->SetMaxValue(10);
    std::vector<float> values;
    slider->ValueChanged += [&](float value) { values.push_back(value); };
    slider->SetValueWithoutNotice(2);
    // 43 to the right of the middle is 143 of the 200 across, which gives 7.15 of 10 and is
    // rounded to 7. The drag then runs far past the end and is held at 10. The value 2 set without
    // notice must not show up in the list.
    Player.TapAt({540 + 43, 960});
    Player.Drag("Handle", {500, 0}, 0);
    EXPECT_THAT(values, ElementsAre(7, 10));
}

TEST_F(Controls, AFieldTakesWholeCharactersUpToItsLimit) {
    auto* const field = New<InputField>("Name", Page);
    field->TextLabel = New<Label>("Text", field->GetTransform());
    field->CharacterLimit = 4;
    std::vector<std::string> submitted;
    field->Submitted += [&](const std::string& text) { submitted.push_back(text); };
    // The line break becomes a space, and "a é€" then fills the limit of 4, although it takes 7
    // bytes. The emoji and the b find no room.
    Player.Type("Name", "a\né€😀b");
    EXPECT_EQ(field->Text(), "a é€");
    // Moves the caret between é and €, so Backspace removes both bytes of é. That frees one place,
    // which x takes, and y is dropped.
    InputDevice::PressKey(Key::Left);
    InputDevice::PressKey(Key::Backspace);
    InputDevice::Type("xy");
    Player.Enter();
    EXPECT_THAT(submitted, ElementsAre("a x€"));
    EXPECT_EQ(Player.TextOf("Name"), "a x€");

    Player.Tap("Name");
    // The first Back closes the keyboard and is used up by the field; only the second is seen by
    // the rest of the game.
    Player.Back();
    EXPECT_EQ(field->Keyboard(), KeyboardStatus::Canceled);
    EXPECT_FALSE(Input::WasPressed(Key::Back));
    Player.Back();
    EXPECT_TRUE(Input::WasPressed(Key::Back));
}

TEST_F(Controls, TabGoesOnToTheNextFieldThatCanBeUsed) {
    auto* const name = New<InputField>("Name", Page);
    New<InputField>("Closed", Page)->SetInteractable(false);
    auto* const motto = New<InputField>("Motto", Page);
    name->Focus();
    // All keys are queued before a single step, so typing and Tab have to keep their order. Tab
    // passes over the closed field and wraps round from the last to the first: a goes to Name, b
    // to Motto and c behind the a.
    for (const char* const typed : {"a", "b", "c"}) {
        InputDevice::Type(typed);
        InputDevice::PressKey(Key::Tab);
    }
    Player.Step();
    EXPECT_EQ(name->Text(), "ac");
    EXPECT_EQ(motto->Text(), "b");
}

TEST_F(Controls, ACorrectedTextLeavesTheCaretWhereThePlayerWrites) {
    auto* const field = New<InputField>("Name", Page);
    field->TextLabel = New<Label>("Text", field->GetTransform());
    // Rewrites the text from within its own event. From "Robin" with the caret at the front, "_"
    // is removed again, then x and yz give "xyzRobin", and tail is cut to the 8 characters of
    // "xyztailR". A caret that jumped to the end would put the later letters behind Robin.
    field->ValueChanged += [&](std::string text) {
        std::erase(text, '_');
        field->SetTextWithoutNotice(text.substr(0, 8));
    };
    Player.Type("Name", "Robin");
    InputDevice::PressKey(Key::Home);
    for (const char* const typed : {"_", "x", "yz", "tail"}) {
        InputDevice::Type(typed);
        Player.Step();
    }
    EXPECT_EQ(field->Text(), "xyztailR");
}

TEST_F(Controls, WhatIsSelectedInAFieldIsCopiedCutAndReplaced) {
    auto* const field = New<InputField>("Name", Page, {400, 80});
    auto* const label = New<Label>("Text", field->GetTransform(), {400, 80});
    label->SetAlignment(TextAlignment::Left);
    field->TextLabel = label;
    field->SetText("one two");
    std::vector<std::string> copied;
    InputDevice::Copied() += [&](const std::string& text) { copied.push_back(text); };
    const auto press = [&](std::initializer_list<Key> keys) {
        for (const Key key : keys)
            InputDevice::PressKey(key);
        Player.Step();
    };
    Player.Tap("Name");
    // The first Copy finds nothing selected and must add nothing to the list. The three steps to
    // the right then select "one".
    press({Key::Copy, Key::Home, Key::SelectRight, Key::SelectRight, Key::SelectRight, Key::Copy});
    // Right only drops the selection and leaves the caret at its end, before the space, so
    // SelectEnd takes " two" with the space.
    press({Key::Right, Key::SelectEnd, Key::Cut});
    EXPECT_EQ(field->Text(), "one");
    InputDevice::PressKey(Key::SelectAll);
    InputDevice::Type("x");
    Player.Step();
    EXPECT_EQ(field->Text(), "x");
    EXPECT_THAT(copied, ElementsAre("one", " two"));

    field->SetText("one two");
    const auto placeOf = [&](std::size_t byte) {
        return label->GetRectTransform()->LocalToScreen(label->CaretAt(byte).Center());
    };
    // Drags from before the t, at byte 4, to the end of the text at byte 7, which selects "two".
    Player.DragFrom(placeOf(4), placeOf(7) - placeOf(4));
    press({Key::Backspace});
    EXPECT_EQ(field->Text(), "one ");
}

}  // namespace
}  // namespace Ostrel
