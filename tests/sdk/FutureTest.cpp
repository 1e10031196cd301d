/*
 * Tests futures, the executors that run their work, and the matching of native replies to
 * requests. The Pump fixture supplies Executor and App, and Frame moves time on and runs what is
 * queued, which makes timing exact: a direct continuation is visible before the frame, a queued
 * one after it. Get(0) reads a result that must already be there, and OutcomeOf turns the end of a
 * future into text. The system executors are tested without the fixture, as they need no frames.
 */
#include <latch>

#include "sdk/futures/FutureCollector.h"
#include "sdk/futures/engine/OstrelNativeExecutor.h"
#include "sdk/futures/system/SystemExecutor.h"
#include "tests/kit/Allocations.h"
#include "tests/sdk/Pump.h"

namespace Talvera {
namespace {

using testing::ElementsAre;
using FutureTest = Pump;
using Error = const std::exception_ptr&;

TEST_F(FutureTest, EveryLinkEndsAsItsSourceSaysWhetherItCameBeforeOrAfter) {
    const struct {
        void (*End)(const Future<int>&);
        std::string Outcome;
        int Recovered;
    } cases[] = {
        {[](const Future<int>&) {}, "pending", 0},
        {[](const Future<int>& source) { source.SetValue(20); }, "done", 20},
        {[](const Future<int>& source) { source.SetException(Failure("broken")); }, "broken", -1},
        {[](const Future<int>& source) { source.Cancel(); }, "cancelled", -1},
    };
    for (const auto& [end, outcome, recovered] : cases) {
        for (const bool endsFirst : {false, true}) {
            SCOPED_TRACE(outcome + (endsFirst ? ", before" : ", after"));
            const Future<int> source(&Executor);
            if (endsFirst) end(source);
            int catches = 0;
            const auto recovery = source.Catch([](Error) { return -1; });
            const auto direct = source.Then([](int value) { return value + 1; });
            // With true the continuation waits for a frame even if the source is already done.
            const auto queued = source.Then([](int value) { return value + 2; }, true);
            // A catcher that returns nothing watches the error and lets it pass on.
            const auto observed = source.Catch([&](Error) { ++catches; });
            if (!endsFirst) end(source);

            EXPECT_EQ(OutcomeOf(direct), outcome);
            if (outcome == "done") EXPECT_FALSE(queued.IsDone());
            Frame();
            for (const Future<int>& link : {source, queued, observed})
                EXPECT_EQ(OutcomeOf(link), outcome);
            EXPECT_EQ(catches, recovered < 0);
            if (outcome != "pending") EXPECT_EQ(recovery.Get(0), recovered);
            if (outcome == "done")
                EXPECT_THAT((std::array{direct.Get(0), queued.Get(0)}), ElementsAre(21, 22));
            // A pending source has to end while catches still exists. That counter was declared
            // after source and is destroyed before it, so a later cancellation would call the
            // observer with a dangling reference.
            source.Cancel();
        }
    }
}

TEST_F(FutureTest, ACatcherReplacesTheErrorEvenForEarlierContinuations) {
    const Future<> source(&Executor);
    const auto earlier = source.Then([] {});
    // The catcher throws, so its error takes the place of "first" on the source itself, and the
    // continuation attached before it sees "second" as well. The value set afterwards is ignored.
    source.Catch([](Error) { throw Exception("second"); });
    source.SetException(Failure("first"));
    source.SetValue();
    EXPECT_EQ(OutcomeOf(source), "second");
    EXPECT_EQ(OutcomeOf(earlier), "second");
}

TEST_F(FutureTest, AChainFollowsInnerFuturesAndCanBeAwaited) {
    const Future<int> inner(&Executor);
    const auto chain = Executor.CompletedFuture().Then([&] { return inner; });
    // The future is a parameter because a coroutine keeps its own copies of parameters, while the
    // lambda and any captures would be gone after this statement.
    const Task<int> waiter = [](Future<int> future) -> Task<int> { co_return co_await future * 2; }(chain);
    EXPECT_THROW(chain.Get(1), TimeoutException);
    inner.SetValue(4);
    EXPECT_EQ(waiter.Result(), 8);
    EXPECT_EQ(OutcomeOf(chain.Then([] { throw Exception("late"); })), "late");
}

TEST_F(FutureTest, WhatWaitsForAnAbandonedFutureIsCancelled) {
    // The source is a temporary and dies at the end of this line, so nothing can complete it any
    // more.
    const auto waiting = Future<int>(&Executor).Then([] {});
    Frame();
    EXPECT_EQ(OutcomeOf(waiting), "cancelled");
}

TEST_F(FutureTest, CancellingRacesWithCompletingAndOneWins) {
    for (int round = 0; round < 200; ++round) {
        const Future<int> future(&Executor);
        std::atomic<int> ends = 0;
        future.Then([&] { ++ends; });
        future.Catch([&](Error) { ++ends; });
        // Both threads wait for each other at the latch, so that Cancel and SetValue come as close
        // together as possible.
        std::latch start(2);
        std::jthread other([&] {
            start.arrive_and_wait();
            future.Cancel();
        });
        start.arrive_and_wait();
        future.SetValue(1);
        other.join();
        ASSERT_EQ(ends, 1);
    }
}

TEST_F(FutureTest, ACollectorWaitsForAllAndKeepsWhatBecameOfEach) {
    const Future<int> slow(&Executor);
    const auto all = AllOf<int>(Executor, {slow, Executor.CompletedFuture(2)});
    const auto some = AllOf<int>(Executor, {slow, Executor.FailedFuture<int>(Failure("broken"))});
    const auto difference = Fold(slow, Executor.CompletedFuture(2), std::minus());
    // A failure doesn't end the wait early: slow is still pending, and its 7 is later kept beside
    // the one exception.
    EXPECT_FALSE(all.IsDone() || some.IsDone());
    slow.SetValue(7);

    // Results come in order of completion, so the ready 2 precedes 7. Fold keeps the order of its
    // arguments, 7 - 2.
    EXPECT_THAT(all.Get(0).Completed, ElementsAre(2, 7));
    EXPECT_EQ(difference.Get(0), 5);
    EXPECT_THAT([&] { some.Get(0); },
                testing::Throws<FutureCollectorException<int>>(testing::Truly([](const auto& failure) {
                    return failure.Value.Completed == std::vector{7} && failure.Value.Exceptions.size() == 1;
                })));
    EXPECT_EQ(AllOf<void>(Executor, {}).Get(0).Completed, 0);
}

TEST_F(Pump, WorkQueuedByWorkWaitsForTheNextFrameAndAFailureStopsNothing) {
    std::string order;
    Executor.Queue([&] {
        // Queued while a frame is running, so it waits for the next. The throw below doesn't keep
        // 'b' from running in this one.
        Executor.Queue([&] { order += 'c'; });
        order += 'a';
        throw Exception("broken");
    });
    Executor.Execute([&] { order += 'x'; }).Cancel();
    Executor.Execute([&] { order += 'b'; });
    Frame();
    EXPECT_EQ(order, "ab");
    Frame();
    EXPECT_EQ(order, "abc");
}

TEST_F(Pump, ChecksEverySoManyFrames) {
    // Divisor 3 runs the work in the third frame, while 0 and -2 act like 1.
    for (const auto& [divisor, expected] : {std::pair{3, 3}, {0, 1}, {-2, 1}}) {
        OstrelThread thread(App, divisor);
        bool hasRun = false;
        thread.ExecuteInUpdate([&] { hasRun = true; });
        int frames = 0;
        for (; !hasRun && frames < 10; ++frames)
            Frame();
        EXPECT_EQ(frames, expected) << divisor;
    }
}

TEST_F(Pump, ATimerFiresOnceItsTimeIsPast) {
    int fired = 0;
    const auto timer = Executor.CreateTimer(100, [&] { ++fired; });
    const auto never = Executor.Execute(std::numeric_limits<std::int64_t>::max(), [] {});
    Executor.Execute(1, [&] { fired += 10; }).Cancel();
    timer->Start();
    Frame(60);
    // Starting again resets the wait. After 100 more the timer is exactly at its limit, which
    // isn't past yet, and the Frame(1) below fires it.
    timer->Start();
    Frame(100);
    EXPECT_EQ(fired, 0);
    Frame(1);
    Frame(1'000);
    EXPECT_EQ(fired, 1);
    EXPECT_FALSE(never.IsDone());
}

TEST_F(Pump, AnIdleFrameAllocatesNothing) {
    Executor.Execute(1'000, [] {});
    Frame();
    // Counting starts after one frame, so what the setup allocates stays out. The pending timer
    // gives the next frame something to examine.
    const std::size_t before = AllocationCount();
    Frame(16);
    EXPECT_EQ(AllocationCount(), before);
}

TEST(SystemExecutors, RunWorkWithoutFramesAndDontWaitForTimersWhenTheyGo) {
    const auto where = [] { return std::this_thread::get_id(); };
    SynchronousExecutor here;
    ThreadExecutor elsewhere;
    EXPECT_EQ(here.Execute(where).Get(0), where());
    EXPECT_NE(elsewhere.Execute(where).Get(60'000), where());
    EXPECT_EQ(elsewhere.Execute(1, [] { return 5; }).Get(60'000), 5);
    EXPECT_THROW(here.Execute(0, [] {}), ArgumentOutOfRangeException);
    // Far from due when the test ends, so the executor has to go without waiting for it or running
    // it.
    elsewhere.Execute(3'600'000, [] { ADD_FAILURE(); });
}

TEST_F(Pump, ThePlatformsRepliesFindTheirRequests) {
    OstrelNativeExecutor native(Executor, App);
    std::vector<std::string> keys;
    const auto ask = [&] {
        return native.ExecuteAsync(100, [&](const std::string& key) { keys.push_back(key); });
    };
    const auto answered = ask(), refused = ask(), garbled = ask();
    const auto counted = native.ExecuteAsyncJson<int>(100, [&](const auto& key) { keys.push_back(key); });
    const std::string payload = "a:1:" + std::string(1'000'000, 'x');

    // A reply is key, status and text, split at the first two colons, as the payload has colons of
    // its own. Status 0 succeeds and 1 fails with the text. These replies come out of order, so
    // the key has to match them.
    App.OnNativeMessage(keys[1] + ":1:denied");
    App.OnNativeMessage(keys[0] + ":0:" + payload);
    // An unknown status leaves the request open until its limit of 100, which Frame(101) passes.
    App.OnNativeMessage(keys[2] + ":2:what");
    App.OnNativeMessage(keys[3] + ":0:7");
    Frame(101);

    EXPECT_TRUE(answered.Get(0) == payload);
    EXPECT_EQ(counted.Get(0), 7);
    EXPECT_EQ(OutcomeOf(refused), "denied");
    EXPECT_EQ(OutcomeOf(garbled), "The native request timed out!");
}

}  // namespace
}  // namespace Talvera
