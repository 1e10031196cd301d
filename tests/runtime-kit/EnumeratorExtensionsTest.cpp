#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Brannoc {
namespace {

Routine Count(int frames, int* steps) {
    for (; frames > 0; --frames) {
        ++*steps;
        co_yield NextFrame;
    }
}

Routine CountNested(int frames, int* steps) { co_yield Count(frames, steps); }

TEST(ToRecursive, LeavesFlattenedAndMissingRoutinesAsTheyAre) {
    int steps = 0;
    const Routine flattened = ToRecursive(CountNested(1, &steps));
    EXPECT_EQ(ToRecursive(flattened), flattened);
    EXPECT_FALSE(ToRecursive(nullptr));
}

TEST(WaitForAll, WaitsForTheLongest) {
    int steps = 0;
    const auto all = WaitForAll({Count(1, &steps), CountNested(3, &steps), nullptr});
    int waited = 0;
    while (all->KeepWaiting())
        ++waited;
    EXPECT_EQ(waited, 3);
    EXPECT_EQ(steps, 4);
    EXPECT_FALSE(WaitForAll({})->KeepWaiting());
}

TEST(ExecuteInline, RunsYieldedRoutinesOnlyWhenItRecurses) {
    int steps = 0;
    ExecuteInline(CountNested(3, &steps), false);
    EXPECT_EQ(steps, 0);
    ExecuteInline(CountNested(3, &steps), true);
    EXPECT_EQ(steps, 3);
}

}  // namespace
}  // namespace Brannoc
