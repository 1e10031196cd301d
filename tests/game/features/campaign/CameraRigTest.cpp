/*
 * Drives a camera rig directly, with screen points in pixels, and checks where it comes to stand
 * over the ground. A drag, the wheel and a pinch move it at once, while a fling and the glide
 * after a pinch need Advance, which Run calls frame by frame. The fixture gives each case a fresh
 * rig that looks at the same point.
 */
#include <gtest/gtest.h>

#include "engine/cameras/Camera.h"
#include "engine/math/Bounds.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/camera/CameraRig.h"

namespace Havrel {
namespace {

constexpr float Frame = 1.f / 60;

class Rig : public testing::Test {
protected:
    Rig() {
        Camera.ScreenSize = {540, 960};
        Camera.Limits = Bounds::Between({-50, 0, -50}, {50, 0, 50});
        // The rig stands at height 30 and looks down at a slant, so it is set back by 25.173, from
        // z 20 to z -5.173.
        Camera.Position = Camera.GetPositionToLookAtPoint({10, 0, 20});
    }

    void Run(float seconds) {
        for (float time = 0; time < seconds; time += Frame)
            Camera.Advance(Frame);
    }

    static testing::AssertionResult IsNear(Vector3 actual, Vector3 expected) {
        return testing::AssertionResult(Distance(actual, expected) < 0.002f)
               << actual.X << ", " << actual.Y << ", " << actual.Z;
    }

    CameraRig Camera;
};

TEST_F(Rig, LooksAtAPointAndFollowsADragWithinItsLimits) {
    EXPECT_TRUE(IsNear(Camera.Position, {10, 30, -5.173f}));
    EXPECT_TRUE(IsNear(Camera.MapCenter(), {10, 0, 23.964f}));

    // Both rounds make the same gesture relative to the screen, at 540 x 960 and at 1080 x 1920,
    // so the ground has to follow the finger at either resolution.
    for (const float scale : {1.f, 2.f}) {
        Camera.ScreenSize = Vector2{540, 960} * scale;
        Camera.Position = Camera.GetPositionToLookAtPoint({10, 0, 20});
        const Vector3 grabbed = Camera.GroundUnder(Vector2{270, 480} * scale);
        Camera.BeginDrag(Vector2{270, 480} * scale);
        Camera.Drag(Vector2{170, 680} * scale);
        EXPECT_LT(Distance(Camera.GroundUnder(Vector2{170, 680} * scale), grabbed), 2) << "at " << scale;
    }
    // Dragging left and up moves the camera towards greater x and smaller z, here into a corner of
    // the limits.
    Camera.Drag({-9000, 9000});
    EXPECT_TRUE(IsNear(Camera.Position, {50, 30, -50}));
}

TEST_F(Rig, OnlyADragThatEndsFastFlingsAndAFlingComesToRest) {
    // Both rounds drag from 600 to 300. The last step is 2 pixels in one and 100 in the other, so
    // the final speed decides, not the distance.
    for (const bool endsFast : {false, true}) {
        Camera.BeginDrag({270, 600});
        Camera.Drag({270, endsFast ? 400.f : 302.f});
        Camera.Drag({270, 300});
        Camera.EndDrag();
        const float released = Camera.Position.Z;
        Run(3);
        const float rested = Camera.Position.Z;
        EXPECT_EQ(rested > released, endsFast);
        Run(1);
        EXPECT_EQ(Camera.Position.Z, rested);
        // Short of the limit at 50, so the fling has died down by itself.
        EXPECT_LT(rested, 50);
    }
}

TEST_F(Rig, TheWheelBringsItNearerToWhatIsUnderItWhereItStaysAndIsDragged) {
    const Vector3 before = Camera.Position;
    const Vector2 pointer{150, 300};
    const Vector3 target = Camera.GroundUnder(pointer);
    for (int notch = 0; notch < 20; ++notch)
        Camera.Zoom(pointer, 1);
    EXPECT_TRUE(IsNear(Camera.GroundUnder(pointer), target));
    EXPECT_FLOAT_EQ(Camera.Position.Y, 10);
    // Time alone doesn't lift it again: the height that the wheel sets is kept, unlike that of a
    // pinch.
    Run(1);
    EXPECT_FLOAT_EQ(Camera.Position.Y, 10);

    Camera.BeginDrag(pointer);
    Camera.Drag({250, 400});
    EXPECT_LT(Distance(Camera.GroundUnder({250, 400}), target), 0.5f);
    Camera.Drag(pointer);
    Camera.Zoom(pointer, -20);
    EXPECT_TRUE(IsNear(Camera.Position, before));
}

TEST_F(Rig, APinchStopsAboveTheGroundAndGlidesBack) {
    const Vector3 before = Camera.Position;
    Camera.BeginPinch({270, 480});
    for (int frame = 0; frame < 100; ++frame)
        Camera.Pinch(-10);
    EXPECT_GE(Camera.Position.Y, 10);
    EXPECT_LT(Camera.Position.Y, 11);

    Camera.EndPinch();
    EXPECT_TRUE(Camera.IsGliding());
    Run(0.3f);
    EXPECT_FALSE(Camera.IsGliding());
    EXPECT_TRUE(IsNear(Camera.Position, before));
}

}  // namespace

}  // namespace Havrel
