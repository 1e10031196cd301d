/*
 * Checks that an animation, a timeline and a coroutine's wait of equal length end in the same
 * frame, and that random numbers repeat with the same seed. The first test starts all three
 * together, steps the loop and looks at them before each step and after the last. The second
 * builds a fresh loop for each draw.
 */
#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/ShortForms.h"
#include "engine/loop/Coroutine.h"
#include "engine/loop/FrameLoop.h"
#include "engine/math/GlobalRandom.h"
#include "engine/objects/GameObject.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"

namespace Ostrel {
namespace {

Routine Wait(float seconds) { co_yield WaitForSeconds(seconds); }

TEST(Time, EndsWhatTakesAWholeNumberOfFramesWithTheLastOfThem) {
    // As a float, 0.1 is slightly more than five steps of 0.02, so an exact comparison would need
    // a sixth frame.
    const struct {
        float Seconds;
        double Frame;
    } cases[] = {{0.1f, 0.02}, {0.3f, 0.1}, {1, 0.02}};
    for (const auto& [seconds, frame] : cases) {
        FrameLoop frames;
        auto* const animator = GameObject::Create("Door")->AddComponent<Animator>();
        auto* const director = GameObject::Create("Director")->AddComponent<TimelineDirector>();
        const auto timeline = std::make_shared<TimelineAsset>();
        timeline->Duration = seconds;
        animator->SetController(Switch(ClipBuilder("Open", seconds), ClipBuilder("Shut", seconds)));
        director->Play(timeline);
        const auto wait = director->StartCoroutine(Wait(seconds));

        // Adding 0.5 rounds to the nearest count: 0.1 / 0.02 gives 5 and 0.3 / 0.1 gives 3.
        for (int left = static_cast<int>(seconds / frame + 0.5); left > 0; --left) {
            EXPECT_LT(animator->CurrentState().NormalizedTime, 1);
            EXPECT_TRUE(director->IsPlaying());
            EXPECT_TRUE(wait->IsRunning());
            frames.Step(frame);
        }
        EXPECT_GE(animator->CurrentState().NormalizedTime, 1);
        EXPECT_FALSE(director->IsPlaying());
        EXPECT_FALSE(wait->IsRunning());

        animator->Play("Shut");
        frames.Step(frame);
        EXPECT_LT(animator->CurrentState().NormalizedTime, 1);
    }
}

TEST(GlobalRandom, DrawsTheSameInEachLoopUnlessItsSeedDiffers) {
    const auto draw = [](Platform platform) {
        // The number is drawn while this loop is alive, since its platform brings the seed.
        const FrameLoop frames(std::move(platform));
        return GlobalRandom::Range(0, 1);
    };
    Platform other;
    other.RandomSeed = 1;
    EXPECT_EQ(draw({}), draw({}));
    EXPECT_NE(draw({}), draw(other));
}

}  // namespace
}  // namespace Ostrel
