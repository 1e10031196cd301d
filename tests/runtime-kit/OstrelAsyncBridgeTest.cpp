/*
 * Checks that work handed to the bridge runs on the main thread, whichever thread asks. From the
 * main thread it runs inside the call, and from the pool it comes back as a task that ends while
 * frames are stepped.
 */
#include <gtest/gtest.h>
#include <thread>

#include "runtime-kit/hook/OstrelAsyncBridge.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

TEST(OstrelAsyncBridge, RunsAtOnceOnTheMainThread) {
    GameLoop game;
    bool ran = false;
    EXPECT_TRUE(OstrelAsyncBridge::ExecuteOnMainThread([&] { ran = true; }).IsCompleted());
    EXPECT_TRUE(ran);
    EXPECT_EQ(OstrelAsyncBridge::ExecuteOnMainThread([] { return 5; }).Result(), 5);
    // On the main thread the exception leaves the call itself, without waiting on a task.
    EXPECT_THROW(
        std::ignore = OstrelAsyncBridge::ExecuteOnMainThread([] { throw FormatException("broken"); }),
        FormatException);
}

TEST(OstrelAsyncBridge, BringsWorkFromThePoolToTheMainThread) {
    GameLoop game;
    const auto here = std::this_thread::get_id();
    const Task<bool> answer = RunOnPool([here] {
        return OstrelAsyncBridge::ExecuteOnMainThread([here] { return std::this_thread::get_id() == here; });
    });
    const Task<> failure = RunOnPool([] {
        EXPECT_FALSE(OstrelAsyncBridge::IsMainThread());
        return OstrelAsyncBridge::ExecuteOnMainThread([] { throw KeyNotFoundException(); });
    });
    // This thread has to keep stepping, as the work both tasks wait for runs here.
    while (!answer.IsCompleted() || !failure.IsCompleted())
        game.Step();
    EXPECT_TRUE(answer.Result());
    EXPECT_THROW(failure.Wait(), KeyNotFoundException);
}

TEST(OstrelAsyncBridge, KeepsAFunctionUntilItsTaskHasEnded) {
    GameLoop game;
    const TaskCompletionSource<> source;
    // A coroutine lambda reads its captures from the closure, not from its own frame. As text is
    // used after the suspension, the closure must outlive the call.
    const Task<std::string> answer =
        OstrelAsyncBridge::ExecuteOnMainThread([source, text = std::string(100, 'x')]() -> Task<std::string> {
            co_await source.Task();
            co_return text;
        });
    source.SetResult();
    EXPECT_EQ(answer.Result(), std::string(100, 'x'));
}

}  // namespace
}  // namespace Brannoc
