/*
 * Tests single boot steps and groups of them: how they run routines, functions and tasks, and how
 * they tell their end. Step and GroupOf build a step and pass it to Watch, which appends each
 * completion or failure to Events. Tests start a step with a time in milliseconds, advance the
 * game frame by frame where the work needs it, and compare the text. The order in that text is
 * part of what is tested.
 */
#include <gtest/gtest.h>
#include <string>
#include <thread>

#include "runtime-kit/boot/BootstrapperBuilder.h"
#include "runtime-kit/hook/OstrelAsyncBridge.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

/// Notes how steps end, and that this is told on the main thread.
class BootSteps : public testing::Test {
protected:
    template <class Function>
    std::shared_ptr<BootStep> Step(std::string name, Function function,
                                   StartOn startOn = StartOn::MainThread) {
        return Watch(MakeBootStep(std::move(name), std::move(function), 1, startOn));
    }

    // The children usually come from Step and are watched already, so only the group is added
    // here. Watch returns the base type, and the cast back is right because it returns the very
    // step it was given.
    template <class Group>
    std::shared_ptr<Group> GroupOf(std::vector<std::shared_ptr<BootStep>> children) {
        const auto group = std::make_shared<Group>("group", 1.0f);
        for (auto& child : children)
            group->Add(std::move(child));
        return std::static_pointer_cast<Group>(Watch(group));
    }

    // A completion is noted as "+name" and a failure as "!name(message)". The handlers keep a
    // pointer to the fixture, so a watched step must not end after the test.
    std::shared_ptr<BootStep> Watch(std::shared_ptr<BootStep> step) {
        step->CompletionHandler += [this](BootStep& ended) { Note("+" + ended.Name()); };
        step->FaultHandler += [this](BootStep& ended, const std::exception_ptr& exception) {
            Note("!" + ended.Name() + "(" + MessageOf(exception) + ")");
        };
        return step;
    }

    void Note(const std::string& event) {
        EXPECT_TRUE(OstrelAsyncBridge::IsMainThread());
        Events += event + " ";
    }

    GameLoop Game;
    std::string Events;
};

// The flag is a value and not a reference because the routine runs on after the call that made it
// has returned.
Routine Load(bool fails) {
    co_yield 0.25f;
    co_yield WaitForEndOfFrame;
    if (fails) throw FormatException("bad");
}

// Execute itself runs the routine up to its first yield, which sets the progress to 0.25. The
// first frame takes it to the wait, which leaves the progress alone, and the second lets it end.
TEST_F(BootSteps, ShowTheProgressThatTheirRoutineYields) {
    const auto step = Step("load", [] { return Load(false); });
    step->Execute(0);
    EXPECT_EQ(step->Progress(), 0.25f);
    Game.Step();
    EXPECT_EQ(step->Progress(), 0.25f);
    EXPECT_EQ(Events, "");
    Game.Step();
    EXPECT_EQ(step->Progress(), 1);
    EXPECT_EQ(Events, "+load ");

    Step("broken", [] { return Load(true); })->Execute(0);
    Game.Step();
    Game.Step();
    EXPECT_EQ(Events, "+load !broken(bad) ");
}

struct Shop : Trackable {
    Routine Fill() { co_yield NextFrame; }
};

// A routine may fail to be made, or may be dropped when its owner dies before it ends. Both must
// count as failures, since whoever waits for the step would otherwise wait forever.
TEST_F(BootSteps, FailWhenTheirRoutineCannotEnd) {
    Step("unmade", []() -> Routine { throw FormatException("bad"); })->Execute(0);
    auto shop = std::make_unique<Shop>();
    Step("dropped", [&] { return shop->Fill(); })->Execute(0);
    // The routine is now waiting for the next frame, so its owner disappears in the middle of it.
    shop.reset();
    Game.Step();
    EXPECT_EQ(Events, "!unmade(bad) !dropped() ");
}

// The failure is put into the task that is returned and not thrown by the call, which is a
// separate path from the case that throws.
template <class Failure>
Task<> FailWith(Failure failure) {
    return FromException(std::make_exception_ptr(std::move(failure)));
}

// Each way of ending is tried with the function started on the main thread and on the pool. Nested
// aggregates are unwrapped down to the innermost failure, and a function that returns a null task
// fails with a message that names the step.
TEST_F(BootSteps, TellOnTheMainThreadHowTheirTaskEnded) {
    const auto main = std::this_thread::get_id();
    struct Case {
        Task<> (*Function)();
        const char* Event;
    };
    const Case cases[] = {
        {[] { return CompletedTask(); }, "+step "},
        {[] { return FromCanceled(); }, "!step() "},
        {[]() -> Task<> { throw FormatException("bad"); }, "!step(bad) "},
        {[] { return Task<>(); }, "!step(The task created by the 'step' step is null) "},
        {[] {
             return FailWith(AggregateException({std::make_exception_ptr(
                 AggregateException({std::make_exception_ptr(FormatException("innermost"))}))}));
         },
         "!step(innermost) "},
    };
    for (const Case& example : cases) {
        for (const StartOn startOn : {StartOn::MainThread, StartOn::Pool}) {
            Events.clear();
            const auto called = std::make_shared<std::thread::id>();
            // Captures copies, so that a function on the pool does not refer to variables of this
            // loop.
            const auto function = [called, function = example.Function] {
                *called = std::this_thread::get_id();
                return function();
            };
            Step("step", function, startOn)->Execute(0);
            // An end on the pool is told in a later frame, so frames are run until something has
            // been noted.
            while (Events.empty())
                Game.Step();
            EXPECT_EQ(Events, example.Event);
            EXPECT_EQ(*called == main, startOn == StartOn::MainThread);
        }
    }
}

// In a sequence, "c" is not started after "b" fails. In a parallel group it still runs, and its
// end comes after the group's failure, which is told as soon as "b" fails. An empty group
// completes at once.
TEST_F(BootSteps, FailTogetherWithTheirGroup) {
    const auto work = [] {};
    const auto fail = [] { throw FormatException("bad"); };
    const auto start = [&](auto group, bool awaitable) {
        Events.clear();
        if (awaitable) {
            // Completed means ended in whatever way, so this also holds for the groups that fail.
            EXPECT_TRUE(group->ExecuteAsync(0).IsCompleted());
        } else {
            group->Execute(0);
        }
        return Events;
    };
    for (const bool awaitable : {false, true}) {
        EXPECT_EQ(
            start(GroupOf<SequentialStep>({Step("a", work), Step("b", fail), Step("c", work)}), awaitable),
            "+a !b(bad) !group(bad) ");
        EXPECT_EQ(
            start(GroupOf<ParallelStep>({Step("a", work), Step("b", fail), Step("c", work)}), awaitable),
            "+a !b(bad) !group(bad) +c ");
        EXPECT_EQ(start(GroupOf<SequentialStep>({}), awaitable), "+group ");
        EXPECT_EQ(start(GroupOf<ParallelStep>({}), awaitable), "+group ");
    }
}

// The time given to Execute is where the group starts counting. In a sequence the second step
// starts no earlier than the first ends. In a parallel group "beside" starts at the group's own
// 100, although "other" is listed before it and sleeps.
TEST_F(BootSteps, InAGroupTellWhenTheyReallyRan) {
    const auto work = [] { std::this_thread::sleep_for(std::chrono::milliseconds(2)); };
    const auto first = Step("first", work), second = Step("second", work);
    GroupOf<SequentialStep>({first, second})->Execute(100);
    EXPECT_GE(first->StartTimeMs(), 100);
    EXPECT_GE(second->StartTimeMs(), first->EndTimeMs());

    const auto beside = Step("beside", work);
    GroupOf<ParallelStep>({Step("other", work), beside})->Execute(100);
    EXPECT_EQ(beside->StartTimeMs(), 100);
}

// The group has failed as soon as "broken" throws, but its task must stay open until "slow" is
// over too. The failed step adds no progress, so the group ends at one of two equal weights, 0.5.
TEST_F(BootSteps, AreAwaitedUntilNothingOfThemRuns) {
    const TaskCompletionSource<> slow;
    const auto group = GroupOf<ParallelStep>({
        Step("broken", [] { throw FormatException("bad"); }),
        Step("slow", [slow] { return slow.Task(); }),
    });
    const Task<> ended = group->ExecuteAsync(0);
    EXPECT_FALSE(ended.IsCompleted());
    EXPECT_EQ(group->Progress(), 0);
    slow.SetResult();
    EXPECT_TRUE(ended.IsCompleted());
    EXPECT_EQ(group->Progress(), 0.5f);
}

}  // namespace
}  // namespace Brannoc
