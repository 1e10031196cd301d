/*
 * Checks the helpers that drive routines outside the normal frame loop: flattening, priming, joint
 * waiting and running to the end at once. Count raises a shared step counter before each yield, so
 * the tests can tell how far a routine has run without looking inside it.
 */
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "engine/web/WebRequest.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"
#include "tests/runtime-kit/kit/GameLoop.h"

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

TEST(Prime, TakesTheFirstStepAtOnce) {
    int steps = 0;
    Routine primed = Prime(Count(2, &steps));
    EXPECT_EQ(steps, 1);
    // Priming ran Count to its first yield, so this call reaches the second yield and not the
    // first.
    EXPECT_TRUE(primed.MoveNext());
    EXPECT_EQ(steps, 2);
    EXPECT_FALSE(Prime(nullptr));
}

TEST(WaitForAll, WaitsForTheLongest) {
    int steps = 0;
    // The null entry counts as finished. The others run side by side, giving 3 waits for the
    // longest but 1 + 3 = 4 steps.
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
    // The inner routine is yielded but not advanced, so its body never starts.
    EXPECT_EQ(steps, 0);
    ExecuteInline(CountNested(3, &steps), true);
    EXPECT_EQ(steps, 3);
}

TEST(ExecuteInline, ReadsAFileWithoutAFrame) {
    const GameLoop game;
    std::string folder = testing::TempDir() + "/inline-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    std::ofstream(folder + "/file.txt") << "content";
    const auto operation = WebRequest::Get("file://" + folder + "/file.txt").Send();
    ExecuteInline(*operation);
    EXPECT_EQ(operation->Data(), "content");
    std::filesystem::remove_all(folder);
}

TEST(WaitForSecondsEnumerator, WaitsInGameTime) {
    GameLoop game;
    WaitForSecondsEnumerator wait(0.2f);
    EXPECT_TRUE(wait.MoveNext());
    game.Frames.Step(0.1);
    EXPECT_TRUE(wait.MoveNext());
    // Two steps of 0.1 use up the 0.2 seconds, and Reset then starts the wait over.
    game.Frames.Step(0.1);
    EXPECT_FALSE(wait.MoveNext());
    wait.Reset();
    EXPECT_TRUE(wait.MoveNext());
}

}  // namespace
}  // namespace Brannoc
