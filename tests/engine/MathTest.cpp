/*
 * Checks rotations, interpolation, ray hits, transform chains and colour parsing against results
 * that can be worked out by hand. The transform case also needs a running FrameLoop, since it
 * creates game objects. Results that pass through trigonometry are compared with a small
 * tolerance, while ray distances and colours must match exactly.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/math/Plane.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Ostrel {
namespace {

testing::AssertionResult Near(Vector3 actual, Vector3 expected) {
    if (Distance(actual, expected) < 1e-3f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << actual.X << ", " << actual.Y << ", " << actual.Z;
}

TEST(Quaternion, EulerAnglesRollThenPitchThenYaw) {
    EXPECT_TRUE(Near(Quaternion::Euler(90, 0, 0) * Vector3::Forward(), Vector3::Down()));
    EXPECT_TRUE(Near(Quaternion::Euler(0, 90, 0) * Vector3::Forward(), Vector3::Right()));
    // Right is rolled to up, pitched to forward and yawed back to right; any other order of the
    // three turns would end elsewhere.
    EXPECT_TRUE(Near(Quaternion::Euler(90, 90, 90) * Vector3::Right(), Vector3::Right()));
    // At a pitch of 90, yaw and roll turn about the same axis and cannot be told apart; the last
    // case settles on a yaw of 0.
    for (const Vector3 angles : {Vector3{50, 0, 0}, {340, 200, 10}, {0, 180, 0}, {0, 0, 270}, {90, 0, 30}})
        EXPECT_TRUE(Near(Quaternion::Euler(angles).EulerAngles(), angles));
}

TEST(Quaternion, LooksAlongAnyDirection) {
    for (const Vector3 forward : {Vector3{1, 2, -3}, Vector3::Up(), Vector3::Back()})
        EXPECT_TRUE(Near(Quaternion::LookRotation(forward) * Vector3::Forward(), forward.Normalized()));
    // The up hint need not be perpendicular: without its part along forward, (3, 0, 1) leaves (3,
    // 0, 0), which points right.
    EXPECT_TRUE(Near(Quaternion::LookRotation({0, 0, 2}, {3, 0, 1}) * Vector3::Up(), Vector3::Right()));
    EXPECT_EQ(Quaternion::LookRotation({}), Quaternion{});
}

TEST(Slerp, TurnsEvenlyTheShortWayRound) {
    // From 350 to 70 the short way is 80 degrees through 0, so a quarter of it is 20 and ends at
    // 10.
    const Quaternion between = Slerp(Quaternion::Euler(0, 350, 0), Quaternion::Euler(0, 70, 0), 0.25f);
    EXPECT_TRUE(Near(between.EulerAngles(), {0, 10, 0}));
    // Length is interpolated along with direction: halfway between 2 and 4 is 3.
    EXPECT_TRUE(Near(Slerp(Vector3{2, 0, 0}, Vector3{0, 4, 0}, 0.5f), Vector3{1, 1, 0}.Normalized() * 3));
    EXPECT_NEAR(Slerp(Vector3::Left(), Vector3::Right(), 0.5f).Length(), 1, 1e-5);
}

TEST(Ray, MeetsOnlyWhatLiesAhead) {
    const Ray down{{1, 5, 0}, Vector3::Down()};
    EXPECT_EQ(Plane(Vector3::Up(), {0, 2, 0}).Raycast(down), 3);
    EXPECT_EQ(Plane(Vector3::Up(), {0, 6, 0}).Raycast(down), std::nullopt);
    EXPECT_EQ(Plane(Vector3::Right(), {}).Raycast(down), std::nullopt);
    // The box spans -1 to 1 in height, so the ray from y = 5 travels 4 to its top.
    EXPECT_EQ((Bounds{{}, {4, 2, 4}}).Raycast(down), 4);
    EXPECT_EQ((Bounds{{}, {1, 2, 4}}).Raycast(down), std::nullopt);
    EXPECT_EQ((Bounds{{0, 9, 0}, {4, 2, 4}}).Raycast(down), std::nullopt);
}

TEST(Transform, TakesPointsToTheWorldAndBack) {
    FrameLoop loop;
    Transform* const parent = GameObject::Create("Parent")->GetTransform();
    Transform* const child = GameObject::Create("Child", parent)->GetTransform();
    parent->SetLocalPosition({10, 0, 0});
    parent->SetLocalEulerAngles({0, 0, 90});
    parent->SetLocalScale({2, 3, 1});
    child->SetLocalPosition({1, 0, 0});

    const Vector3 local{1, 1, 5};
    // The child's offset gives (2, 1, 5), the parent's scale (4, 3, 5), its quarter turn (-3, 4,
    // 5) and its position (7, 4, 5).
    const Vector3 world{7, 4, 5};
    EXPECT_TRUE(Near(child->TransformPoint(local), world));
    EXPECT_TRUE(Near(child->LocalToWorld().MultiplyPoint(local), world));
    EXPECT_TRUE(Near(child->InverseTransformPoint(world), local));
    EXPECT_TRUE(Near(child->LocalToWorld().Inverse().MultiplyPoint(world), local));
}

TEST(Color, ReadsDigitsAndNames) {
    // Short digits are doubled, and a missing alpha counts as FF.
    EXPECT_EQ(Color::TryParse("#F80")->ToHexRgba(), "FF8800FF");
    EXPECT_EQ(Color::TryParse("#12ab3480")->ToHexRgba(), "12AB3480");
    EXPECT_EQ(Color::TryParse("red"), Color::Red());
    for (const char* bad : {"", "#", "#12345", "#12345G", "#-12345", "reddish"})
        EXPECT_EQ(Color::TryParse(bad), std::nullopt) << bad;
}

}  // namespace
}  // namespace Ostrel
