/*
 * Steps a task sequence and a clock by hand to check how each ends: by success, failure,
 * cancellation or being dropped. The sequence is a routine that moves on with MoveNext, and its
 * steps wait for outcomes that the test sets. The clock follows simulated time but acts only when
 * ticked.
 */
#include <gtest/gtest.h>

#include "backend/core/tasks/AsyncTask.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "backend/core/time/BackendClock.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;

// Stays unfinished until the test sets Outcome or the sequence cancels it. Runs shows whether it
// was ever started.
struct Step : AsyncTask {
    Task<> RunImplAsync(CancellationToken cancellation) override {
        ++Runs;
        return WaitTaskOrCancel::WaitAsync(Outcome, std::move(cancellation));
    }

    TaskCompletionSource<> Outcome;
    int Runs = 0;
};

struct TaskSequenceTest : testing::Test {
    TaskSequenceTest() {
        for (const auto& step : {First, Second, Third})
            Sequence.Add(step);
        // The first step is done in advance, so one move takes the sequence past it and each test
        // begins while the second waits.
        First->Outcome.SetResult();
        Run.MoveNext();
    }
    // The limit keeps a sequence that never ends from hanging the test; the checks that follow
    // would then fail instead.
    void Finish() {
        for (int frame = 0; frame < 10 && Run.MoveNext(); ++frame) {
        }
    }

    std::shared_ptr<Step> First = std::make_shared<Step>(), Second = std::make_shared<Step>(),
                          Third = std::make_shared<Step>();
    PostLoginTasks Sequence;
    // Declared last, so that the routine is destroyed before the sequence it runs in.
    Routine Run = ToRecursive(Sequence.Run());
};

TEST_F(TaskSequenceTest, StopsAtTheFirstFailureAndTakesItsError) {
    const auto failure = std::make_exception_ptr(IOException("lost"));
    // An aggregate with a single error is unwrapped: Error has to be the very same exception.
    Second->Outcome.SetException(std::make_exception_ptr(AggregateException({failure})));
    Finish();
    EXPECT_EQ(Sequence.Error(), failure);
    EXPECT_EQ(Sequence.CurrentTask(), Second);
    EXPECT_FALSE(Sequence.IsRunning());
    EXPECT_EQ(Third->Runs, 0);
}

TEST_F(TaskSequenceTest, IsNeitherChangedNorStartedWhileItRunsButMayBeCancelled) {
    EXPECT_THROW(Sequence.Add(First), InvalidOperationException);
    EXPECT_THROW(Sequence.Run().MoveNext(), InvalidOperationException);
    // The two refused calls must leave the running sequence as it was.
    EXPECT_TRUE(Sequence.IsRunning());

    Sequence.CancelAndRemove(Second);
    Finish();
    // Cancelling reaches the outcome itself, not just the wait for it, and does not count as an
    // error.
    EXPECT_TRUE(Second->Outcome.Task().IsCanceled());
    EXPECT_TRUE(Sequence.IsCancelled());
    EXPECT_FALSE(Sequence.IsError());
    EXPECT_EQ(Third->Runs, 0);
}

TEST_F(TaskSequenceTest, NoLongerRunsOnceItsRoutineIsDropped) {
    // Destroying the routine halfway has to reset both the sequence and the step it was in.
    Run = nullptr;
    EXPECT_FALSE(Sequence.IsRunning());
    EXPECT_FALSE(Second->IsRunning());
}

TEST(BackendClock, EndsEachWaitInItsTime) {
    const SimulatedDate date(0);
    auto clock = std::make_unique<BackendClock>();
    CancellationTokenSource source;
    const Task<> soon = clock->Delay(1s), cancelled = clock->Delay(3s, source.Token()),
                 never = clock->Delay(1h);
    clock->CancelAfter(source, 2s);
    std::ignore = clock->After(1s, [] { ADD_FAILURE() << "Its handle has gone."; });

    SimulatedDate::Advance(1s);
    clock->Tick({});
    EXPECT_EQ(soon.Status(), TaskStatus::RanToCompletion);
    EXPECT_FALSE(cancelled.IsCompleted());
    // At 6 seconds both the cancellation due at 2 and the delay due at 3 are overdue in one tick.
    // They have to be handled in order of time, or the delay would complete instead.
    SimulatedDate::Advance(5s);
    clock->Tick({});
    EXPECT_TRUE(cancelled.IsCanceled());
    // A wait that can no longer end is cancelled with its clock, so nobody waits for it for ever.
    clock.reset();
    EXPECT_TRUE(never.IsCanceled());
}

}  // namespace
}  // namespace OvrinNet
