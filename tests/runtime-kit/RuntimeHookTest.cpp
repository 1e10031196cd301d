/*
 * Checks how the static RuntimeHook passes frames, application events and routines on to whoever
 * registered. A test hooks up handlers that append letters to Calls, steps the simulated game loop
 * and compares the string, so an expected value such as "ua" states both what ran and in which
 * order. Actions queued with ExecuteNextFrame, coroutines and handlers share the one hook, which
 * the tests also disable, deinitialize and restart in the middle of a frame.
 */
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>

#include "engine/application/Application.h"
#include "engine/loop/Coroutine.h"
#include "engine/scenes/SceneManager.h"
#include "runtime-kit/hook/AggregatePromise.h"
#include "tests/kit/Allocations.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

using testing::ElementsAre;

class RuntimeHookTest : public testing::Test {
protected:
    /// What is called in the next frame.
    std::string Frame() {
        Calls.clear();
        Game.Step();
        return Calls;
    }

    // Keeps the pointer and not the text, so pass a string literal or something else that outlives
    // the handler.
    Handler<> Note(const char* name) {
        return [this, name] { Calls += name; };
    }
    /// Calls back once, with the next update.
    void Once(std::function<void()> callback) {
        // The handler stays registered after its call; only the shared flag silences it. The flag
        // is set before the callback runs, so a callback that throws is not tried again in the
        // next frame.
        RuntimeHook::OnUpdate += [callback, done = std::make_shared<bool>(false)] {
            if (!std::exchange(*done, true)) callback();
        };
    }

    GameLoop Game;
    std::string Calls;
};

// The first frame queues "1" and then meets a throwing handler. The action must survive that and
// run in frame two, where it queues "2" for frame three. The handler count is taken after both
// Once calls, so it also shows that an aggregate of fulfilled promises leaves no handler behind.
TEST_F(RuntimeHookTest, LosesNothingWhenAHandlerFails) {
    const auto fulfilled = std::make_shared<Promise<>>();
    fulfilled->Fulfill();
    Once([&] {
        EXPECT_EQ(AggregatePromise::Start({fulfilled})->CurrentState(), PromiseBase::State::Fulfilled);
        RuntimeHook::ExecuteNextFrame([this] {
            Calls += "1";
            RuntimeHook::ExecuteNextFrame(Note("2"));
        });
    });
    Once([] { throw InvalidOperationException("broken"); });
    const std::size_t before = RuntimeHook::OnUpdate.RegisteredActionsCount();
    EXPECT_EQ(Frame(), "");
    EXPECT_EQ(RuntimeHook::OnUpdate.RegisteredActionsCount(), before);
    EXPECT_EQ(Frame(), "1");
    EXPECT_EQ(Frame(), "2");
    EXPECT_EQ(Frame(), "");
}

// The failing action ends its frame's run early: "2" is still waiting when "3" has already been
// queued. The next frame therefore gives "23", the leftover first.
TEST_F(RuntimeHookTest, RunsWhatAFailedActionLeftBeforeTheNewOnes) {
    RuntimeHook::ExecuteNextFrame([this] {
        Calls += "1";
        RuntimeHook::ExecuteNextFrame(Note("3"));
        throw InvalidOperationException("broken");
    });
    RuntimeHook::ExecuteNextFrame(Note("2"));
    EXPECT_EQ(Frame(), "");  // queued outside the frame
    EXPECT_EQ(Frame(), "1");
    EXPECT_EQ(Frame(), "23");
    EXPECT_EQ(Frame(), "");
}

// The action is queued in the late update of frame one, so it is due in frame two, after that
// frame's update handlers.
TEST_F(RuntimeHookTest, ActionsFollowTheUpdateHandlersOfTheNextFrame) {
    RuntimeHook::OnUpdate += Note("u");
    RuntimeHook::OnLateUpdate += [&] { RuntimeHook::ExecuteNextFrame(Note("a")); };
    EXPECT_EQ(Frame(), "u");
    EXPECT_EQ(Frame(), "ua");
}

TEST_F(RuntimeHookTest, WaitsWhileDisabled) {
    RuntimeHook::ExecuteNextFrame(Note("a"));
    // Uses up the frame in which an action queued from outside is not yet due. Without it "a"
    // would not be due in the frame that disables the hook.
    Frame();
    RuntimeHook::OnLateUpdate += Note("l");
    RuntimeHook::OnApplicationPaused += [&](bool) { Calls += "p"; };
    RuntimeHook::OnApplicationFocused += [&](bool) { Calls += "f"; };
    // Disabling happens during the update, so the action and the late update of the same frame are
    // already held back. The action is kept and runs after Enable, whereas the pause and focus
    // changes in between are not delivered later.
    Once([] { RuntimeHook::Disable(); });
    EXPECT_EQ(Frame(), "");
    Game.Frames.SetPaused(true);
    Game.Frames.SetPaused(false);
    Game.Frames.SetFocus(false);
    EXPECT_EQ(Calls, "");
    EXPECT_EQ(Frame(), "");
    RuntimeHook::Enable();
    EXPECT_EQ(Frame(), "al");
}

TEST_F(RuntimeHookTest, PassesOnWhatHappensToTheApplication) {
    RuntimeHook::OnFixedUpdate += Note("f");
    RuntimeHook::OnUpdate += Note("u");
    RuntimeHook::OnApplicationFocused += [&](bool hasFocus) { Calls += hasFocus ? "F" : "B"; };
    RuntimeHook::OnApplicationPaused += [&](bool isPaused) { Calls += isPaused ? "P" : "R"; };
    RuntimeHook::OnApplicationQuits += Note("Q");
    // This step yields two fixed updates before its update, hence "ffu". The step of 0 below has
    // no fixed update, and the quit requested before it is reported after its update, hence "uQ".
    Game.Frames.Step(0.04);
    Game.Frames.SetFocus(false);
    Game.Frames.SetPaused(true);
    Application::Quit();
    Game.Frames.Step(0);
    EXPECT_EQ(Calls, "ffuBPuQ");
}

TEST_F(RuntimeHookTest, OutlivesTheScenes) {
    SceneManager::Register("Home", [] {});
    RuntimeHook::OnUpdate += Note("u");
    SceneManager::LoadScene("Home");
    EXPECT_EQ(Frame(), "u");
    EXPECT_EQ(Frame(), "u");
}

// Counts before it yields, so starting it already makes one step and each resumption adds another.
// The counter must outlive the routine.
Routine Forever(int* steps) {
    while (true) {
        ++*steps;
        co_yield NextFrame;
    }
}

// Takes the callback by value because the coroutine keeps its parameters across the yield; a
// reference to the caller's temporary would dangle.
Routine Restart(std::function<void()> restarted) {
    co_yield NextFrame;
    RuntimeHook::Deinitialize();
    RuntimeHook::Initialize();
    restarted();
}

// The restart drops the old handler and the old action, yet what is registered right after it
// counts at once: "l" still joins the late update of the same frame. The other routine makes one
// step at its start and one in this frame, then none, which leaves steps at 2.
TEST_F(RuntimeHookTest, RestartsFromInsideARoutine) {
    int steps = 0;
    RuntimeHook::OnUpdate += Note("old");
    RuntimeHook::ExecuteNextFrame(Note("old"));
    RuntimeHook::StartCoroutine(Restart([this] {
        RuntimeHook::OnLateUpdate += Note("l");
        RuntimeHook::ExecuteNextFrame(Note("a"));
    }));
    const auto running = RuntimeHook::StartCoroutine(Forever(&steps));
    EXPECT_EQ(Frame(), "oldl");
    EXPECT_FALSE(running->IsRunning());
    EXPECT_EQ(Frame(), "al");
    EXPECT_EQ(steps, 2);
}

TEST(RuntimeHook, DropsItsHandlersWithTheEngine) {
    const auto held = std::make_shared<int>();
    {
        // The loop ends with this block without a call to Deinitialize, and both captured copies
        // of held must go with it.
        const FrameLoop frames;
        RuntimeHook::Initialize();
        RuntimeHook::OnUpdate += [held] {};
        RuntimeHook::ExecuteNextFrame([held] {});
    }
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(RuntimeHookTest, StartsRoutinesOnlyWhileItIsThere) {
    int steps = 0;
    const auto running = RuntimeHook::StartCoroutine(Forever(&steps));
    EXPECT_EQ(steps, 1);
    RuntimeHook::StopCoroutine(running);
    RuntimeHook::StopCoroutine(nullptr);
    Frame();
    EXPECT_EQ(steps, 1);

    EXPECT_FALSE(RuntimeHook::StartCoroutine(nullptr));
    RuntimeHook::Deinitialize();
    // Calling Forever only creates the routine. Its body runs once the hook takes it, so steps
    // stays at 1 when the hook refuses.
    EXPECT_FALSE(RuntimeHook::StartCoroutine(Forever(&steps)));
    EXPECT_EQ(steps, 1);
    EXPECT_EQ(Game.Log.Types.back(), LogType::Error);
    EXPECT_THAT(
        Game.Log.Messages.back(),
        testing::StartsWith("RuntimeHook is not Initialized yet. Please wait for initialization before "
                            "registering "));
}

struct Clockwork : Trackable {
    void Turn() {}
};

// The stopped routine is missing from the list, so the remaining one gets number 0. ElementsAre
// also rules out further messages.
TEST_F(RuntimeHookTest, ListsWhatIsLeftWhenItGoes) {
    int steps = 0;
    Clockwork clockwork;
    RuntimeHook::OnUpdate += Bind<&Clockwork::Turn>(&clockwork);
    const auto stopped = RuntimeHook::StartCoroutine(Forever(&steps));
    RuntimeHook::StartCoroutine(Forever(&steps));
    RuntimeHook::StopCoroutine(stopped);
    RuntimeHook::Deinitialize();
    EXPECT_THAT(Game.Log.Messages,
                ElementsAre(">>> Printing the registered callbacks of all runtime hooks",
                            "OnUpdate has 1 events registered: \n" + TypeName<Clockwork>() + ".Turn\n",
                            "Active Coroutine 0. details: \n AvailableInEditorOnly",
                            ">>> DONE Printing the registered callbacks of all runtime hooks"));
}

TEST_F(RuntimeHookTest, ForgetsRoutinesThatHaveEnded) {
    // A weak pointer does not keep the coroutine alive, so it expires once the hook has let go of
    // it. The lambda may be a temporary here because it captures nothing.
    const std::weak_ptr<Coroutine> first = RuntimeHook::StartCoroutine([]() -> Routine { co_return; }());
    for (int i = 0; i < 100; ++i)
        RuntimeHook::StartCoroutine([]() -> Routine { co_return; }());
    Frame();
    EXPECT_TRUE(first.expired());
}

TEST_F(RuntimeHookTest, AFrameWithManyRoutinesAllocatesNothing) {
    int steps = 0;
    for (int i = 0; i < 1000; ++i)
        RuntimeHook::StartCoroutine(Forever(&steps));
    // Lets the first frame do its one-time allocations before the count is taken. The total of
    // 3000 is 1000 routines with one step at the start and two in frames.
    Game.Step();
    const std::size_t before = AllocationCount();
    Game.Step();
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_EQ(steps, 3000);
}

}  // namespace
}  // namespace Brannoc
