/*
 * Tests separate parts of the client kit: filling components with services, the skewing and
 * turning of meshes, and a layout element that follows the screen's width. The injection test
 * clones a template and looks at what its component was given before and after. The graphics tests
 * share one 200 by 100 element, build its mesh directly and compare the corners as text in no
 * particular order, since the order of the vertices isn't part of what they check.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include "client-kit/components/MonoInjector.h"
#include "client-kit/graphics/RectSizeFitter.h"
#include "client-kit/graphics/SkewedImage.h"
#include "client-kit/graphics/SkewedMask.h"
#include "client-kit/graphics/UIRotate.h"
#include "engine/application/Screen.h"
#include "engine/loop/FrameLoop.h"
#include "engine/textures/Texture.h"
#include "engine/ui/layout/Layout.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using testing::UnorderedElementsAre;
using testing::UnorderedElementsAreArray;

struct Bank final : Trackable {};
struct Forge final : Trackable {};

// Knows the bank and throws for every other type. The text of the exception must turn up in the
// report. It hands out a reference to its own member, so it has to outlive those who use it.
struct Town final : IServiceProvider {
    Ref<Trackable> GetService(const std::type_info& type) override {
        if (type != typeid(Bank)) throw KeyNotFoundException("It has burnt down.");
        return &TheBank;
    }

    Bank TheBank;
};

struct Smith final : Component, IInjectableComponent {
    void PreInjection() override { HadBankBefore = static_cast<bool>(ItsBank); }
    // The forge, which can't be found, comes first, so the bank is filled only if one failure
    // doesn't stop the rest.
    void Inject(IServiceProvider& services) override { Fill(services, ItsForge, ItsBank); }
    void PostInjection() override { HadBankAfter = static_cast<bool>(ItsBank); }

    Ref<Forge> ItsForge;
    Ref<Bank> ItsBank;
    // Empty until the hook has run, which tells a hook that was never called from one that found
    // no bank.
    std::optional<bool> HadBankBefore;
    std::optional<bool> HadBankAfter;
};

TEST(MonoInjector, FillsInactiveChildrenOfACloneAndEmptiesWhatItCannotFind) {
    const FrameLoop frames;
    RecordedReports reports;
    Forge former;
    GameObject* const street = GameObject::CreateTemplate("Street");
    GameObject* const house = GameObject::Create("House", street->GetTransform());
    // Switched off before the cloning, so that the injector has to search inactive children too;
    // the lookup on the clone passes true for the same reason.
    house->SetActive(false);
    // The clone must not keep this forge: a service that can't be found empties the field instead
    // of leaving the former value.
    house->AddComponent<Smith>()->ItsForge = &former;

    Town town;
    const auto* const smith = MonoInjector::Instantiate(town, street)->GetComponentInChildren<Smith>(true);
    EXPECT_EQ(smith->HadBankBefore, false);
    EXPECT_EQ(smith->HadBankAfter, true);
    EXPECT_FALSE(smith->ItsForge);
    EXPECT_THAT(reports.Take(),
                testing::Contains(testing::HasSubstr(
                    "[Inject] Could not inject service of type 'Forge' for reason:\nIt has burnt down.")));
}

class Graphics : public testing::Test {
protected:
    /// 200 by 100 around its pivot.
    static GameObject* Element() {
        GameObject* const element = GameObject::CreateRect("Element");
        element->GetTransform()->AsRect()->SetSizeDelta({200, 100});
        return element;
    }

    static VertexList MeshOf(Graphic& graphic) {
        VertexList mesh;
        graphic.BuildMesh(mesh);
        return mesh;
    }

    // Rounds to whole numbers, so that the small errors of the tangent don't reach the comparison.
    static std::vector<std::string> CornersOf(Graphic& graphic) {
        std::vector<std::string> corners;
        for (const Vertex& vertex : MeshOf(graphic).Vertices)
            corners.push_back(
                fmt::format("{},{}", std::lround(vertex.Position.X), std::lround(vertex.Position.Y)));
        return corners;
    }

    FrameLoop Frames;
};

TEST_F(Graphics, AreSlantedAlikeByImageAndMaskWithOppositeFlags) {
    // The angle whose tangent is 0.1. A horizontal skew shifts corners by a tenth of the width,
    // 200 * 0.1 = 20, and a vertical one by a tenth of the height, 100 * 0.1 = 10. A parallelogram
    // moves both ends of an edge the same way, so its top runs from -80 to 100, while otherwise
    // the edge is narrowed at both ends, from -80 to 80. A negative angle swaps the roles of the
    // two edges.
    const float tenth = ToDegrees(std::atan(0.1f));
    const struct {
        bool IsParallelogram;
        SkewAxis Axis;
        float Angle;
        std::vector<std::string> Corners;
    } cases[] = {
        {true, SkewAxis::Horizontal, tenth, {"-100,-50", "-80,50", "100,50", "80,-50"}},
        {true, SkewAxis::Horizontal, -tenth, {"-80,-50", "-100,50", "80,50", "100,-50"}},
        {false, SkewAxis::Horizontal, tenth, {"-100,-50", "-80,50", "80,50", "100,-50"}},
        {false, SkewAxis::Horizontal, -tenth, {"-80,-50", "-100,50", "100,50", "80,-50"}},
        {true, SkewAxis::Vertical, tenth, {"-100,-50", "-100,40", "100,50", "100,-40"}},
        {true, SkewAxis{2}, tenth, {"-100,-50", "-100,50", "100,50", "100,-50"}},
    };
    for (const auto& [isParallelogram, axis, angle, corners] : cases) {
        auto* const image = Element()->AddComponent<SkewedImage>();
        auto* const mask = Element()->AddComponent<SkewedMask>();
        // The flag has opposite meanings in the two classes, so one must be negated for both to
        // give the same shape.
        image->Parallelogram = !isParallelogram;
        mask->Parallelogram = isParallelogram;
        image->Axis = mask->Axis = axis;
        image->SkewAngle = mask->SkewAngle = angle;
        EXPECT_THAT(CornersOf(*image), UnorderedElementsAreArray(corners));
        // The mask has no mesh of its own here; it reshapes that of the image on the same object.
        EXPECT_THAT(CornersOf(*mask->GetGameObject()->AddComponent<Image>()),
                    UnorderedElementsAreArray(corners));
    }
}

TEST_F(Graphics, TurnWithTheClockAndKeepSpriteSpaceWithTheirCorners) {
    auto* const image = Element()->AddComponent<SpriteSpaceUvImage>();
    // The sprite covers 0.25 to 0.5 by 0.5 to 0.75 of the texture, yet Uv1 must run from 0 to 1
    // over the sprite itself. After the quarter turn the lower left corner, 0,0, lies at the upper
    // left, and the outline stays 200 by 100.
    image->SetSprite(
        std::make_shared<Sprite>(std::make_shared<Texture>(8, 8), Rect{2, 4, 2, 2}, Sprite::Settings()));
    image->GetGameObject()->AddComponent<UIRotate>()->Angle = UIRotate::Rotation::Ninety;

    std::vector<std::string> corners;
    for (const Vertex& vertex : MeshOf(*image).Vertices)
        corners.push_back(
            fmt::format("{},{} at {},{}", vertex.Uv1.X, vertex.Uv1.Y, vertex.Position.X, vertex.Position.Y));
    EXPECT_THAT(corners,
                UnorderedElementsAre("0,0 at -100,50", "0,1 at 100,50", "1,1 at 100,-50", "1,0 at -100,-50"));
}

TEST_F(Graphics, AskForTheScreensWidthAlsoAfterItHasChanged) {
    auto* const fitter = Element()->AddComponent<RectSizeFitter>();
    fitter->AffectWidth = true;
    for (const int width : {540, 720}) {
        Screen::SetSize(width, 960);
        // The new size reaches the layout only with a frame. The height has no flag set, so it
        // stays at the element's own 100.
        Frames.Step(0.02);
        EXPECT_EQ(Layout::Measure(*fitter->GetRectTransform(), Axis::Horizontal).Min, width);
        EXPECT_EQ(Layout::PreferredSize(*fitter->GetRectTransform(), Axis::Vertical), 100);
    }
}

}  // namespace
}  // namespace Havrel
