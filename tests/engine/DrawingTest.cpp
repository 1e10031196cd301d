/*
 * Draws small scenes and checks single pixels of the result, from images, masks and groups on a
 * canvas to sprites, lines, meshes and render passes in the world. The fixture sets up a screen, a
 * camera and a canvas; a test adds objects, and At takes a new screenshot for each pixel it reads,
 * so changes show without stepping the loop. Some tests use FramePainter, Changes and Rasterize by
 * hand instead, to compare a picture that is only partly redrawn with a full one.
 */
#include <gtest/gtest.h>

#include "engine/application/Screen.h"
#include "engine/art/PaintSprite.h"
#include "engine/drawing/Changes.h"
#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Rasterize.h"
#include "engine/drawing/Screenshot.h"
#include "engine/graphics/IMeshModifier.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Mask.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/pipeline/RenderPipeline.h"
#include "engine/rendering/LineRenderer.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/MeshFilter.h"
#include "engine/rendering/MeshRenderer.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteMask.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/input/HitTest.h"

namespace Ostrel {
namespace {

/// A screen of 100 by 100 pixels, black behind all else, which a camera sees as 10 units each way at Z = 0.
class Drawing : public testing::Test {
protected:
    Drawing() {
        Screen::SetSize(100, 100);
        Eye->Background = Color::Black();
        // At 90 degrees the view reaches as far up as it is deep. From 5 units away that is 5 up
        // and 5 down, so one unit at Z = 0 takes 10 pixels.
        Eye->Lens.FieldOfView = 90;
        Eye->GetTransform()->SetPosition({0, 0, -5});
    }

    // Sizes on the canvas are pixels of the screen here, and a new image sits in the middle of its
    // parent. Without a parent it goes on the root canvas.
    Image& AddImage(Color color, Vector2 size, Component* parent = nullptr) {
        auto* const image =
            GameObject::CreateRect("Image", (parent ? parent : Root)->GetTransform())->AddComponent<Image>();
        image->GetRectTransform()->SetSizeDelta(size);
        image->SetColor(color);
        return *image;
    }

    // The sprite is 4 units wide, so at the origin it covers the pixels from 30 to 70 both ways.
    // The texture is white, which leaves the tint as the visible color.
    static SpriteRenderer& AddSprite(Color color, Vector3 position, Component* parent = nullptr) {
        auto* const sprite = GameObject::Create("Sprite", parent ? parent->GetTransform() : nullptr)
                                 ->AddComponent<SpriteRenderer>();
        sprite->SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(4, 4, Color::White()))));
        sprite->Size = Vector2{4, 4};
        sprite->SetColor(color);
        sprite->GetTransform()->SetPosition(position);
        return *sprite;
    }

    // Y counts from the bottom of the screen. Alpha is left out of the text.
    static std::string At(int x, int y) { return TakeScreenshot().At(x, y).ToColor().ToHexRgb(); }

    FrameLoop Loop;
    Camera* Eye = GameObject::Create("Camera")->AddComponent<Camera>();
    Canvas* Root = GameObject::CreateRect("Canvas")->AddComponent<Canvas>();
};

TEST_F(Drawing, TrianglesOfOneMeshNeitherOverlapNorLeaveGaps) {
    Image& image = AddImage(Color::White().WithAlpha(0.5f), {300, 300});
    image.SetSprite(PaintSprite("panel radius=140"));
    image.SetType(ImageType::Sliced);
    image.GetTransform()->SetLocalEulerAngles({0, 0, 31});
    const Bitmap screen = TakeScreenshot();
    // Half transparent white over black gives 80 in each channel. A pixel covered by two triangles
    // would be brighter and one in a gap would stay black, so all 10,000 have to match exactly.
    EXPECT_EQ(std::ranges::count(screen.Pixels(), 0xFF808080), 100 * 100);
}

TEST_F(Drawing, WhatHasChangedIsDrawnIntoTheFormerPicture) {
    Screen::SetSize(300, 200);
    Image& turning = AddImage(Color::White().WithAlpha(0.5f), {60, 40});
    turning.SetSprite(PaintSprite("item coin"));
    AddImage(Color::Red(), {300, 20}).GetTransform()->SetLocalEulerAngles({0, 0, 8});
    FramePainter painter;
    Changes changes;
    // Starts with a size that doesn't fit the screen; the first pass has to replace it completely.
    Bitmap picture(1, 1);
    for (int degrees = 0; degrees < 360; degrees += 45) {
        turning.GetTransform()->SetLocalEulerAngles({0, 0, static_cast<float>(degrees)});
        Loop.Step(0);
        const DrawList& list = painter.Paint();
        changes.Find(list);
        Rasterize(list, changes, picture);
        EXPECT_TRUE(std::ranges::equal(picture.Pixels(), TakeScreenshot().Pixels())) << degrees;
        // Row 0 is drawn only in the first round. After that only the small image in the middle
        // turns, far from the edge, so nothing there may be drawn again.
        EXPECT_EQ(changes.RunsAt(0).empty(), degrees > 0);
    }
    changes.Find(painter.Paint());
    EXPECT_TRUE(changes.AreNone());
}

TEST_F(Drawing, WhatCreepsIsDrawnTwiceForEachPixelAndOnceItRests) {
    Image& creeping = AddImage(Color::White(), {20, 20});
    creeping.SetSprite(PaintSprite("item coin"));
    FramePainter painter;
    Changes changes;
    Bitmap picture(1, 1);
    // Moves the image, draws what has changed and tells whether there was anything to draw.
    const auto draws = [&](float x) {
        creeping.GetTransform()->SetLocalPosition({x, 0, 0});
        Loop.Step(0);
        const DrawList& list = painter.Paint();
        changes.Find(list, Changes::Care::Rough);
        Rasterize(list, changes, picture);
        return !changes.AreNone();
    };
    draws(0);
    int drawn = 0;
    for (int frame = 1; frame <= 44; ++frame)
        drawn += draws(static_cast<float>(frame) * 0.05f);
    // 44 frames of 0.05 make a path of 2.2 pixels. Drawing anew for each half pixel gives 4
    // pictures in place of 44.
    EXPECT_EQ(drawn, 4);
    // The position is that of the last frame, so the image is at rest. It is drawn once more to
    // match an exact screenshot, and after that not again.
    EXPECT_TRUE(draws(2.2f));
    EXPECT_TRUE(std::ranges::equal(picture.Pixels(), TakeScreenshot().Pixels()));
    EXPECT_FALSE(draws(2.2f));
}

TEST_F(Drawing, CuttingLeavesNoTrianglesWithoutArea) {
    // Its diagonal meets the mask's corner.
    Image& band = AddImage(Color::Clear(), {40, 40});
    band.GetGameObject()->AddComponent<RectMask>();
    AddImage(Color::Red(), {80, 80}, &band);
    FramePainter painter;
    const auto corners = painter.Paint().Corners();
    for (std::size_t i = 0; i < corners.size(); i += 3) {
        const Vector2 a = corners[i].Position;
        // Three corners in a row make a triangle, and this product is twice its area. It is
        // compared with exactly 0, so even a very thin triangle passes.
        EXPECT_NE(Cross(corners[i + 1].Position - a, corners[i + 2].Position - a), 0);
    }
}

TEST_F(Drawing, ASlicedPanelKeepsItsCornersAndCastsItsShadowOutside) {
    Eye->Background = Color::White();
    Image& image = AddImage(Color::White(), {80, 40});
    image.SetSprite(PaintSprite("panel fill=#F00 radius=10 shadow=6 drop=3 shadowColor=#000"));
    image.SetType(ImageType::Sliced);
    // The panel covers X from 10 to 90 and Y from 30 to 70. The middle of the left edge is filled,
    // and so is the top edge at 22, just past the corner's radius of 10, while the corner itself
    // at {10, 69} is cut away.
    EXPECT_EQ(At(10, 50), "FF0000");
    EXPECT_EQ(At(22, 69), "FF0000");
    EXPECT_NE(At(10, 69), "FF0000");
    // Two pixels below the panel lies the shadow, so it falls outside the rectangle and doesn't
    // make the panel smaller.
    EXPECT_LT(TakeScreenshot().At(50, 28).R, 128);
}

TEST_F(Drawing, ACroppedBackdropKeepsItsFocusInPlace) {
    Bitmap picture(10, 100, Color::Red());
    // With 10 pixels to a row, 300 is the start of row 30. Row 0 is the top, so the upper 30
    // percent are red and the rest is green.
    std::ranges::fill(picture.Pixels().subspan(300), Bitmap::Pack(Color32::From(Color::Green())));
    Image& image = AddImage(Color::White(), {100, 50});
    image.SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture))));
    // The border between the colors lies at 0.7 of the picture's height, right at the focus. The
    // image reaches from 25 to 75 on the screen, so the border has to appear at 25 + 0.7 * 50 =
    // 60, between the two pixels checked.
    image.SetCrops(true, {0.5f, 0.7f});
    EXPECT_EQ(At(50, 70), "FF0000");
    EXPECT_EQ(At(50, 50), "00FF00");
}

TEST_F(Drawing, FilledImagesShowTheirShare) {
    struct Case {
        FillMethod Method;
        float Amount;
        const char* Quarters;  // with the clock, from the upper right
    };
    Image& image = AddImage(Color::White(), {100, 100});
    image.SetType(ImageType::Filled);
    // The points lie 25 pixels from the edges. Rightwards with 0.3 fills X up to 30 and so reaches
    // both left quarters. Clockwise starts at the top: 0.7 is 252 degrees, which takes in the
    // points at 45, 135 and 225 but not the one at 315. An amount that isn't a number shows
    // nothing.
    for (const auto [method, amount, expected] : {Case{FillMethod::Rightwards, 0.3f, "..##"},
                                                  {FillMethod::Leftwards, 0.3f, "##.."},
                                                  {FillMethod::Upwards, 0.7f, ".##."},
                                                  {FillMethod::Downwards, 0.3f, "#..#"},
                                                  {FillMethod::Clockwise, 0.2f, "#..."},
                                                  {FillMethod::Clockwise, 0.7f, "###."},
                                                  {FillMethod::Anticlockwise, 0.7f, ".###"},
                                                  {FillMethod::Clockwise, NAN, "...."}}) {
        image.SetFillMethod(method);
        image.SetFillAmount(amount);
        std::string quarters;
        for (const auto [x, y] : {std::pair{75, 75}, {75, 25}, {25, 25}, {25, 75}})
            quarters += At(x, y) == "FFFFFF" ? '#' : '.';
        EXPECT_EQ(quarters, expected);
    }
}

// Shifts each corner sideways by its own height, which turns an upright rectangle into one leaning
// at 45 degrees.
struct Slant final : Component, IMeshModifier {
    void ModifyMesh(VertexList& mesh) override {
        for (Vertex& vertex : mesh.Vertices)
            vertex.Position.X += vertex.Position.Y;
    }
};

TEST_F(Drawing, MasksCutWhatIsBelowThemToTheirModifiedMesh) {
    Image& shape = AddImage(Color::Blue(), {20, 60});
    shape.GetGameObject()->AddComponent<Slant>();
    shape.GetGameObject()->AddComponent<Mask>()->ShowsGraphic = false;
    Image& band = AddImage(Color::Clear(), {100, 44}, &shape);
    band.GetGameObject()->AddComponent<RectMask>();
    AddImage(Color::Red(), {100, 100}, &band);
    AddImage(Color::Green(), {4, 100});

    // 20 above the middle the slanted shape runs from 60 to 80, so 70 is inside and 30 is not. The
    // shape would also cover {75, 75}, but the band ends at 72.
    EXPECT_EQ(At(70, 70), "FF0000");
    EXPECT_EQ(At(30, 70), "000000");
    EXPECT_EQ(At(75, 75), "000000");
    EXPECT_EQ(At(50, 95), "00FF00");
    // The band's own rectangle contains this point, but at this height the mask is only 40 to 60
    // wide, and touches are cut like the picture.
    EXPECT_EQ(HitTest({90, 50}), nullptr);
}

TEST_F(Drawing, GroupsTintsAndMaterialsChangeTheColor) {
    Image& image = AddImage(Color::Red(), {50, 50});
    image.CrossFadeColor(Color::Black(), 1);
    Loop.Step(0.25);
    // A quarter of the way to black leaves 0.75 * 255 = 191, which is BF.
    EXPECT_EQ(At(50, 50), "BF0000");
    // Takes no time and so removes the tint at once, before the materials are checked.
    image.CrossFadeColor(Color::White(), 0);
    image.SetMaterial(std::make_shared<Material>(Shader::Grey));
    // Red counts for about 0.299 in grey, and 0.299 * 255 gives 76, or 4C.
    EXPECT_EQ(At(50, 50), "4C4C4C");

    Eye->Background = Color::Blue();
    image.GetMaterial()->SetShader(Shader::Additive);
    Root->GetGameObject()->AddComponent<CanvasGroup>()->Alpha = 0.4f;
    // Adds 0.4 * 255 = 102, or 66, of red to the blue behind, which stays at full strength.
    EXPECT_EQ(At(50, 50), "6600FF");
}

TEST_F(Drawing, SpritesAreSortedByLayerThenOrderThenDistance) {
    SpriteRenderer& near = AddSprite(Color::Red(), {0, 0, 0});
    SpriteRenderer& far = AddSprite(Color::Green(), {0, 0, 5});
    EXPECT_EQ(At(50, 50), "FF0000");
    far.SortingOrder = 1;
    EXPECT_EQ(At(50, 50), "00FF00");
    EXPECT_EQ(At(62, 50), "FF0000");  // the far one is half as large
    near.Sorting = SortingLayer::Characters;
    EXPECT_EQ(At(50, 50), "FF0000");

    // The group sorts by its own layer and order and no longer by those of the sprite in it. The
    // Characters layer therefore stops counting, and the far sprite with order 1 is in front
    // again.
    near.GetGameObject()->AddComponent<SortingGroup>();
    EXPECT_EQ(At(50, 50), "00FF00");
    far.GetGameObject()->SetLayer(Layer::Outline);
    Eye->CullingMask = LayerMask::All().Without(Layer::Outline);
    EXPECT_EQ(At(50, 50), "FF0000");
}

TEST_F(Drawing, WhoWalksIntoALandscapeSeesOnlyItsGroundComeNearer) {
    Bitmap picture(1, 100, Color::Red());
    std::ranges::fill(picture.Pixels().subspan(50), Bitmap::Pack(Color32::From(Color::Green())));
    std::ranges::fill(picture.Pixels().subspan(70, 10), Bitmap::Pack(Color32::From(Color::Blue())));
    SpriteRenderer& land = AddSprite(Color::White(), {});
    land.SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture))));
    land.Size = Vector2{10, 10};
    land.Overrides.SetFloat(ShaderProperty::Horizon, 0.5f);
    // The sprite fills the screen with one row for each pixel, row 0 at the top. These heights
    // therefore read rows 25, 55, 75 and 85: sky, ground, the blue stripe and the ground before
    // it.
    const auto column = [] { return std::vector{At(50, 75), At(50, 45), At(50, 25), At(50, 15)}; };

    EXPECT_EQ(column(), (std::vector<std::string>{"FF0000", "00FF00", "0000FF", "00FF00"}));
    land.Overrides.SetFloat(ShaderProperty::Parallax, 1);
    EXPECT_EQ(column().front(), "FF0000");
    // The blue stripe reached from 20 to 30. Now it also covers 15, since the ground stretches
    // down from the horizon, while the sky above stays as it was.
    EXPECT_EQ(column().back(), "0000FF");
}

TEST_F(Drawing, ACameraCanvasTakesItsTurnAmongTheSpritesAndGoesWithItsCamera) {
    Root->SetMode(RenderMode::Camera);
    Root->SetCamera(Eye);
    Root->Sorting = SortingLayer::Ui;
    Image& image = AddImage(Color::Blue(), {20, 20});
    SpriteRenderer& effect = AddSprite(Color::Red(), {0, 0, 0});
    // The image ends at 60, so this is its last pixel. The next one shows the sprite, which lies
    // behind the canvas but reaches out to 70.
    EXPECT_EQ(At(59, 59), "0000FF");
    EXPECT_EQ(At(60, 60), "FF0000");

    effect.GetTransform()->SetParent(image.GetTransform());
    // As a child of the image the sprite is drawn over it. Once the image has a sorting group, the
    // sprite falls behind it again and shows only beyond its edge.
    EXPECT_EQ(At(50, 50), "FF0000");
    image.GetGameObject()->AddComponent<SortingGroup>();
    EXPECT_EQ(At(50, 50), "0000FF");
    EXPECT_EQ(At(60, 60), "FF0000");

    Eye->SetEnabled(false);
    // Without its camera the canvas is neither drawn nor touched; the sprite has nothing left to
    // see it either.
    EXPECT_TRUE(FramePainter().Paint().Batches().empty());
    EXPECT_EQ(HitTest({50, 50}), nullptr);
}

TEST_F(Drawing, ACameraSeesACanvasInTheWorldOnlyIfItSeesItsLayer) {
    Root->SetMode(RenderMode::World);
    Root->GetTransform()->SetPosition({});
    // In the world the size counts in units, so 4 units make 40 pixels.
    AddImage(Color::Blue(), {4, 4});
    EXPECT_EQ(At(50, 50), "0000FF");
    Eye->CullingMask = LayerMask::Of(Layer::UI);
    EXPECT_EQ(At(50, 50), "000000");
}

TEST_F(Drawing, ATiltedSpriteFacesTheCameraUnlessItLiesOnTheGround) {
    SpriteRenderer& sprite = AddSprite(Color::Red(), {});
    sprite.GetTransform()->SetEulerAngles({80, 0, 0});
    // Facing the camera the sprite keeps its full height and reaches up to 70. Lying at 80 degrees
    // it shrinks to a few pixels around the middle, and 68 is left black.
    EXPECT_EQ(At(50, 68), "FF0000");
    sprite.FacesCamera = false;
    EXPECT_EQ(At(50, 68), "000000");

    sprite.FacesCamera = true;
    auto* const mask = GameObject::Create("Board")->AddComponent<SpriteMask>();
    // The area begins at height 0, in the middle of the screen, so pixel 50 is the lowest one that
    // the mask lets through.
    mask->Area = {-5, 0, 10, 5};
    sprite.GetTransform()->SetParent(mask->GetTransform());
    EXPECT_EQ(At(50, 50), "FF0000");
    EXPECT_EQ(At(50, 49), "000000");
}

TEST_F(Drawing, AFloorThatReachesBehindTheCameraEndsAtTheHorizon) {
    GameObject* const floor = GameObject::Create("Floor");
    // Two corners lie far behind the camera, which stands at Z = -5. They have to be cut off
    // before the perspective division, which would otherwise throw them to the other side of the
    // horizon at 50.
    floor->AddComponent<MeshFilter>()->SharedMesh =
        Mesh::Polygon(std::array<Vector3, 3>{{{0, -1, 500}, {-500, -1, -500}, {500, -1, -500}}});
    floor->AddComponent<MeshRenderer>()->GetMaterial()->SetMainColor(Color::Green());
    EXPECT_EQ(At(5, 5), "00FF00");
    EXPECT_EQ(At(50, 55), "000000");
}

TEST_F(Drawing, ALineIsDrawnUpToItsFill) {
    auto* const line = GameObject::Create("Path")->AddComponent<LineRenderer>();
    line->Points = {{-4, 0, 0}, {0, 0, 0}, {0, 4, 0}};
    line->Width = 1;
    // The path is 4 + 4 = 8 units long and 0.75 of it is 6: the whole first part and 2 units of
    // the second, which ends at pixel 70.
    line->Overrides.SetFloat(ShaderProperty::Fill, 0.75f);
    EXPECT_EQ(At(15, 50), "FFFFFF");
    EXPECT_EQ(At(50, 68), "FFFFFF");
    EXPECT_EQ(At(50, 72), "000000");
}

TEST_F(Drawing, ALineHasNoGapWhereItBends) {
    auto* const line = GameObject::Create("Path")->AddComponent<LineRenderer>();
    line->Points = {{-4, 0, 0}, {0, 0, 0}, {0, 4, 0}};
    line->Width = 2;
    // Lies on the outer side of the bend, 0.3 units beyond the end of both straight parts, so only
    // a joint between them can fill it. The next point lies outside even a square corner.
    EXPECT_EQ(At(53, 47), "FFFFFF");
    EXPECT_EQ(At(62, 38), "000000");
}

// Feature and pass in one object, which puts itself into the queue. The notes show a bracket for
// each setup and cleanup and the letter for the drawing between them.
struct NotingFeature final : RenderFeature, RenderPass {
    NotingFeature(std::string& notes, char name, RenderPassEvent when) : Notes(notes), Letter(name) {
        When = when;
    }

    void Create() override {}
    void AddPasses(const Camera&, std::vector<RenderPass*>& queue) override { queue.push_back(this); }
    void SetUp(RenderContext&) override { Notes += '('; }
    void Execute(RenderContext&) override { Notes += Letter; }
    void CleanUp(RenderContext&) override { Notes += ')'; }

    std::string& Notes;
    char Letter;
};

TEST_F(Drawing, CallsThePassesOfActiveFeaturesInTheOrderOfTheirEvents) {
    std::string notes;
    RenderPipeline& pipeline = RenderPipeline::Default();
    pipeline.Add(std::make_shared<NotingFeature>(notes, 'a', RenderPassEvent::AfterRendering));
    pipeline.Add(std::make_shared<NotingFeature>(notes, 'b', RenderPassEvent::BeforeTransparents));
    TakeScreenshot();
    // The last feature added is b, so only a remains for the second picture.
    pipeline.Features().back()->IsActive = false;
    TakeScreenshot();
    // In the first picture both passes are set up before either draws and cleaned up after both
    // have drawn. Between the brackets b comes first, though a was added first, because its event
    // is the earlier one.
    EXPECT_EQ(notes, "((ba))(a)");
}

}  // namespace
}  // namespace Ostrel
