/*
 * Checks where rectangles, rows, columns, grids and canvases end up, mostly in numbers worked out
 * from a root of 300 by 500. LayoutElement and Paragraph supply the sizes that the groups ask for,
 * and PlaceOf turns the results into coordinates that are easy to add up by hand. In the group
 * tests, a step of the loop or Layout::RebuildNow comes between a change and the reading of its
 * result, because that is when the layout runs.
 */
#include <gtest/gtest.h>
#include <limits>

#include "core/errors/Errors.h"
#include "engine/application/Screen.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayout.h"

namespace Ostrel {
namespace {

RectTransform* NewRect(Transform* parent, Vector2 size = {}) {
    RectTransform* const rect = GameObject::CreateRect("Rect", parent)->GetRectTransform();
    rect->SetSizeDelta(size);
    return rect;
}

template <class T>
T* Add(const RectTransform* rect) {
    return rect->GetGameObject()->AddComponent<T>();
}

RectTransform* NewElement(Transform* parent, LayoutSizes width, LayoutSizes height) {
    RectTransform* const rect = NewRect(parent);
    auto* const element = Add<LayoutElement>(rect);
    element->SetSizes(Axis::Horizontal, width);
    element->SetSizes(Axis::Vertical, height);
    return rect;
}

/// From the parent's upper left corner, with Y pointing down.
Rect PlaceOf(const RectTransform* rect) {
    const Rect& parent = rect->ParentRect()->LocalRect();
    const Vector2 at = rect->LocalPosition().XY();
    // Local Y points up, so the distance from the top is the parent's top minus the rectangle's
    // own top. In a parent 125 high, a rectangle 60 high and centred at -22.5 gets 62.5 + 22.5 -
    // 30 = 55.
    return Rect::At(
        {at.X + rect->LocalRect().XMin() - parent.XMin(), parent.YMax() - at.Y - rect->LocalRect().YMax()},
        rect->Size());
}

/// Covers the same area at any width, as wrapped text does.
class Paragraph : public Component, public ILayoutElement {
public:
    LayoutSizes Measure(Axis axis) override {
        ++Measurings;
        if (axis == Axis::Horizontal) return {0, 1000};
        // The height follows from the width set by then, so widths must be settled first: 300
        // gives 20 and 100 gives 60. The lower bound of 1 avoids a division by zero.
        return {0, 6000 / std::max(GetRectTransform()->Size().X, 1.f)};
    }

    int Measurings = 0;
};

class Layouts : public testing::Test {
protected:
    LinearLayout* NewColumn(RectTransform* rect) {
        auto* const column = Add<LinearLayout>(rect);
        column->SetAlignment(Axis::Horizontal, Align::Stretch);
        return column;
    }

    FrameLoop Loop;
    RectTransform* Root = NewRect(nullptr, {300, 500});
};

TEST_F(Layouts, AnchoredAndWorldPositionAreOneState) {
    RectTransform* const child = NewRect(Root, {20, 10});
    child->SetAnchors({1, 1}, {1, 1});
    child->SetAnchoredPosition({-5, -5});
    // Root's upper right corner is at (150, 250), and the child sits 5 in from it both ways.
    EXPECT_EQ(child->Position(), (Vector3{145, 245, 0}));
    child->SetPosition({100, 200, 0});
    EXPECT_EQ(child->AnchoredPosition(), (Vector2{-50, -50}));
    // The anchored position of (-50, -50) is what stays: the corner moves to (200, 200) and takes
    // the child to (150, 150).
    Root->SetSizeDelta({400, 400});
    EXPECT_EQ(child->Position(), (Vector3{150, 150, 0}));
    EXPECT_THROW(child->SetSizeDelta({std::numeric_limits<float>::quiet_NaN(), 0}),
                 ArgumentOutOfRangeException);
    EXPECT_EQ(child->Size(), (Vector2{20, 10}));
}

TEST_F(Layouts, AStretchedCloneFillsItsNewParent) {
    RectTransform* const original = GameObject::CreateRectTemplate("Page")->GetRectTransform();
    original->FillParent();
    RectTransform* const inner = NewRect(original);
    inner->FillParent();
    inner->SetOffsets({10, 20}, {-30, -40});
    // The offsets count from the lower left and upper right corners with Y up, so 40 is left free
    // at the top, the width is 300 - 10 - 30 = 260 and the height 500 - 20 - 40 = 440.
    EXPECT_EQ(PlaceOf(Instantiate(original, Root)->Child(0)->AsRect()), (Rect{10, 40, 260, 440}));
}

TEST_F(Layouts, AColumnPrefersWhatItsActiveChildrenNeed) {
    LinearLayout* const column = NewColumn(Root);
    column->SetPadding(Padding::All(10));
    column->SetSpacing(5);
    Add<ContentSizeFitter>(Root)->SetMode(Axis::Vertical, FitMode::PreferredSize);
    RectTransform* const first = NewElement(Root, {}, {0, 40});
    RectTransform* const second = NewElement(Root, {}, {0, 60});
    Loop.Step(0.01);
    // Padding, children and spacing add up to 10 + 40 + 5 + 60 + 10 = 125.
    EXPECT_EQ(Root->Size().Y, 125);
    EXPECT_EQ(PlaceOf(second), (Rect{10, 55, 280, 60}));

    second->SetAsFirstSibling();
    Loop.Step(0.01);
    EXPECT_EQ(PlaceOf(first), (Rect{10, 75, 280, 40}));

    first->GetGameObject()->SetActive(false);
    Loop.Step(0.01);
    // A hidden child takes its spacing away too: 10 + 60 + 10 = 80.
    EXPECT_EQ(Root->Size().Y, 80);

    second->GetGameObject()->GetComponent<LayoutElement>()->SetIgnoreLayout(true);
    Layout::RebuildNow(*Root);
    EXPECT_EQ(Root->Size().Y, 20);
}

TEST_F(Layouts, ARowSharesOutItsWidth) {
    struct Case {
        const char* Name;
        Align Alignment;
        LayoutSizes First, Second;
        float SecondAt, SecondWidth;
    };
    // Sizes are minimum, preferred and flexible share. With 50 and 100 preferred, 150 of 300 is
    // spare: End puts it in front, so the second starts at 200, while shares of 1 and 2 split it
    // into 50 and 100. When room is short, the first keeps its minimum of 100 and the second gets
    // the remaining 200. Stretch gives both 150, although they prefer 20 and 100.
    const Case cases[] = {{"spare room before", Align::End, {0, 50}, {0, 100}, 200, 100},
                          {"flexible", Align::End, {0, 50, 1}, {0, 100, 2}, 100, 200},
                          {"short of room", Align::Start, {100, 100}, {0, 400}, 100, 200},
                          {"even", Align::Stretch, {0, 20}, {0, 100}, 150, 150}};
    for (const Case& test : cases) {
        RectTransform* const rect = NewRect(nullptr, {300, 50});
        auto* const row = Add<LinearLayout>(rect);
        row->SetDirection(Axis::Horizontal);
        row->SetAlignment(Axis::Horizontal, test.Alignment);
        NewElement(rect, test.First, {});
        const RectTransform* const second = NewElement(rect, test.Second, {});
        Loop.Step(0.01);
        EXPECT_NEAR(PlaceOf(second).X, test.SecondAt, 0.01) << test.Name;
        EXPECT_NEAR(PlaceOf(second).Width, test.SecondWidth, 0.01) << test.Name;
    }
}

TEST_F(Layouts, HeightsFollowWidthsThroughNestedGroups) {
    NewColumn(Root);
    RectTransform* const inner = NewRect(Root);
    NewColumn(inner);
    Add<Paragraph>(NewRect(inner));
    const RectTransform* const below = NewElement(Root, {}, {0, 10});
    Loop.Step(0.01);
    EXPECT_EQ(PlaceOf(below).Y, 20);
    Root->SetSizeDelta({100, 500});
    Loop.Step(0.01);
    EXPECT_EQ(PlaceOf(below).Y, 60);
}

TEST_F(Layouts, AGridBreaksItsRowsAndCentresTheLast) {
    auto* const grid = Add<GridLayout>(Root);
    grid->SetCellSize({90, 50});
    grid->SetSpacing({10, 10});
    grid->SetAlignment(Axis::Horizontal, Align::Center);
    const RectTransform* last = nullptr;
    for (int i = 0; i < 4; ++i)
        last = NewRect(Root);
    Loop.Step(0.01);
    // Three cells need 3 * 90 + 2 * 10 = 290 of 300, so the fourth starts a new row at 50 + 10 =
    // 60, centred at (300 - 90) / 2 = 105.
    EXPECT_EQ(PlaceOf(last), (Rect{105, 60, 90, 50}));
    EXPECT_EQ(Layout::PreferredSize(*Root, Axis::Vertical), 110);
}

TEST_F(Layouts, AGridThatIsWiderThanUsualHasMoreColumns) {
    auto* const grid = Add<GridLayout>(Root);
    grid->SetAlignment(Axis::Horizontal, Align::Stretch);
    grid->SetColumns(2);
    for (int i = 0; i < 5; ++i)
        NewRect(Root);
    const auto widthOfACell = [&](float usualWidth) {
        grid->SetUsualWidth(usualWidth);
        Loop.Step(0.01);
        return Root->Child(0)->GetGameObject()->GetRectTransform()->Size().X;
    };
    const float width = Root->Size().X;
    EXPECT_FLOAT_EQ(widthOfACell(width), width / 2);
    // At 2.2 times the usual width, the two columns become 2 * 2.2 = 4.4, of which four are used.
    EXPECT_FLOAT_EQ(widthOfACell(width / 2.2f), width / 4);
}

TEST_F(Layouts, OnlyWhatHasChangedIsMeasuredAgain) {
    NewColumn(Root);
    auto* const changed = Add<Paragraph>(NewRect(Root));
    auto* const untouched = Add<Paragraph>(NewRect(Root));
    Loop.Step(0.01);
    // The first layout has measured both, so counting starts afresh here.
    changed->Measurings = untouched->Measurings = 0;
    Layout::MarkDirty(*changed->GetRectTransform());
    Loop.Step(0.01);
    Loop.Step(0.01);
    EXPECT_EQ(changed->Measurings, 2);
    EXPECT_EQ(untouched->Measurings, 0);
}

TEST_F(Layouts, ACanvasFollowsTheScreenAndItsCamera) {
    Add<CanvasScaler>(Root)->MatchWidthOrHeight = 0;
    auto* const canvas = Add<Canvas>(Root);
    Screen::SetSize(540, 1170);
    Loop.Step(0.01);
    // With 0 the scaler goes by the width alone: 540 pixels for 1080 units is a scale of 0.5,
    // which makes the height 1170 / 0.5 = 2340.
    EXPECT_EQ(Root->Size(), (Vector2{1080, 2340}));
    EXPECT_EQ(Root->LocalToScreen({540, 0}), (Vector2{540, 585}));

    auto* const camera = GameObject::Create("Camera")->AddComponent<Camera>();
    canvas->SetMode(RenderMode::Camera);
    canvas->SetCamera(camera);
    camera->GetTransform()->SetPosition({3, 4, -20});
    Loop.Step(0.01);
    EXPECT_EQ(Root->Position(), (Vector3{3, 4, -10}));
    // Placed 10 in front of the camera, the canvas still covers the whole screen, so its upper
    // right corner lands on the screen's. The tolerance allows for rounding in the projection.
    EXPECT_LT(Distance(Root->LocalToScreen({540, 1170}), {540, 1170}), 0.1);
    EXPECT_LT(Distance(Root->ScreenToLocal({0, 585}).value(), {-540, 0}), 0.1);
}

}  // namespace
}  // namespace Ostrel
