/*
 * Checks that a curve runs through its keys with the given slopes, stays level outside them and is
 * 0 without keys.
 */
#include <gtest/gtest.h>

#include "engine/math/AnimationCurve.h"

namespace Ostrel {
namespace {

TEST(AnimationCurve, PassesItsKeysWithTheirSlopes) {
    // The keys are given out of order on purpose of the case: time 1.5 must give 1 + 0.5 * 2 = 2.
    const AnimationCurve line({{3, 5, 2, 2}, {1, 1, 2, 2}});
    // Without slopes the curve is flat at its keys: 3 * 0.25² - 2 * 0.25³ = 0.15625.
    const AnimationCurve ease({{0, 0}, {1, 1}});
    const struct {
        const AnimationCurve& Curve;
        float Time;
        float Value;
    } cases[] = {{line, 0, 1},       {line, 1, 1},           {line, 1.5f, 2},
                 {line, 3, 5},       {line, 9, 5},           {ease, 0.25f, 0.15625f},
                 {ease, 0.5f, 0.5f}, {ease, 0.75f, 0.84375f}};
    for (const auto& [curve, time, value] : cases)
        EXPECT_FLOAT_EQ(curve.Evaluate(time), value);
    EXPECT_EQ(AnimationCurve().Evaluate(1), 0);
}

}  // namespace
}  // namespace Ostrel
