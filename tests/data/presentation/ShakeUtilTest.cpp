/*
 * Runs shake routines frame by frame and draws from random ranges. FrameLoop advances the time,
 * and each MoveNext then moves the targets or ends the shake.
 */
#include <gtest/gtest.h>

#include "data/presentation/RandomFloat.h"
#include "data/presentation/ShakeSettingsAsset.h"
#include "data/presentation/ShakeUtil.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Havrel {
namespace {

TEST(ShakeUtil, ShakesForItsTimeAndPutsTheTargetsBack) {
    FrameLoop frames;
    Transform* const target = GameObject::Create("Target")->GetTransform();
    const Vector3 rest{1, 2, 3};
    target->SetPosition(rest);

    int ended = 0;
    // The null target must be skipped without disturbing the other one.
    Routine shake = ShakeUtil::DoShake(10, 5, 12, [&](const auto&) { ++ended; }, true, {nullptr, target});
    EXPECT_TRUE(shake.MoveNext());
    // The first move only starts the shake; the target is displaced from the next frame on, and
    // never along Z.
    EXPECT_EQ(target->Position(), rest);
    for (int frame = 1; frame < 4; ++frame) {  // 0.4 s in all
        frames.Step(0.1);
        EXPECT_TRUE(shake.MoveNext());
        EXPECT_NE(target->Position(), rest);
        EXPECT_EQ(target->Position().Z, rest.Z);
    }
    // Three steps make 0.3 s, and this one brings the time to 0.41 s, just past the end.
    frames.Step(0.11);
    EXPECT_FALSE(shake.MoveNext());
    EXPECT_EQ(target->Position(), rest);
    EXPECT_EQ(ended, 1);
}

TEST(ShakeUtil, MayLeaveTheTargetsWhereTheyAre) {
    FrameLoop frames;
    Transform* const target = GameObject::Create("Target")->GetTransform();
    ShakeSettingsAsset settings;
    settings.Intensity = 1;
    settings.Twitch = 1000;
    Routine shake = settings.DoShake(nullptr, false, {target});
    EXPECT_TRUE(shake.MoveNext());
    frames.Step(0.2);
    EXPECT_TRUE(shake.MoveNext());
    frames.Step(0.3);
    EXPECT_FALSE(shake.MoveNext());
    // With false the last offset stays, and it is smaller than the intensity.
    EXPECT_NE(target->Position(), Vector3());
    EXPECT_LT(std::abs(target->Position().X), settings.Intensity);
}

TEST(RandomFloat, VariesWithinItsRange) {
    const RandomFloat range(1, 3);
    EXPECT_EQ(range.ToString(), "1-3");
    bool varies = false;
    for (int i = 0; i < 100; ++i) {
        // Each conversion draws anew, so the value is stored to test both bounds on the same draw.
        const float value = range;
        EXPECT_GE(value, 1);
        EXPECT_LE(value, 3);
        varies |= value != static_cast<float>(range);
    }
    EXPECT_TRUE(varies);
    // The upper bound is the very next float after 2, and the lower bound comes back exactly.
    EXPECT_EQ(static_cast<float>(RandomFloat(2, 2.0000002f)), 2.0f);
}

}  // namespace
}  // namespace Havrel
