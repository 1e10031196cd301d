/*
 * Checks a task source that works in numbered steps. Begin passes its argument to step 0; a step
 * either returns the final result or awaits a task, whose result becomes the parameter of the next
 * step. The Steps class forwards these calls to a function supplied by the test, and the helpers
 * Begin, Awaiting and FailureOf start a source, shorten its steps and read how it ended. The tests
 * cover the handover of values, the rules for awaiting, cancellation and failure.
 */
#include <functional>
#include <gtest/gtest.h>
#include <string>

#include "runtime-kit/tasks/StepTaskSource.h"

namespace Brannoc {
namespace {

/// Its steps are what a test says they are.
class Steps final : public StepTaskSource<int, std::string> {
public:
    using Step = std::function<std::optional<std::string>(Steps&, int step, const std::any& parameter)>;

    // The function receives the source as an argument because it is written before the source
    // exists.
    explicit Steps(Step take, CancellationToken cancel = {})
        : StepTaskSource(cancel), _take(std::move(take)) {}

    using StepTaskSource::Await;

    // Set it before Begin, since the first step may already fail during that call. When left
    // empty, the failure passes through unchanged.
    std::function<std::exception_ptr(std::exception_ptr)> OnFailure;

private:
    std::optional<std::string> Dispatch(int step, std::any parameter) override {
        return _take(*this, step, parameter);
    }
    std::exception_ptr Catch(std::exception_ptr failure) override {
        return OnFailure ? OnFailure(failure) : failure;
    }

    const Step _take;
};

std::shared_ptr<Steps> Begin(Steps::Step take, CancellationToken cancel = {}) {
    auto steps = std::make_shared<Steps>(std::move(take), cancel);
    steps->Begin(7);
    return steps;
}

// Turns an action into a step that never returns a result, so the source can only go on through a
// task that the action awaits.
template <class Await>
auto Awaiting(Await await) {
    return [await](Steps& steps, int, const std::any&) {
        await(steps);
        return std::nullopt;
    };
}

// Waits for the end of the task. A source that succeeds gives its result instead of a message,
// which one test below relies on.
std::string FailureOf(const Steps& steps) {
    try {
        return steps.Task().Result();
    } catch (const std::exception& failure) {
        return failure.what();
    }
}

// Begin passes 7, step 0 awaits its text, and step 1 receives "7". Step 1 awaits a task without a
// result, so step 2 gets an empty parameter and returns "nothing". The source is dropped at the
// end of the first statement although a pool task may still be running, and the task must complete
// all the same.
TEST(StepTaskSource, HandsEachStepWhatTheOneBeforeAwaited) {
    const Task<std::string> task =
        Begin([](Steps& steps, int step, const std::any& parameter) {
            std::optional<std::string> result;
            switch (step) {
                case 0:
                    steps.Await(FromResult(std::to_string(std::any_cast<int>(parameter))),
                                TaskScheduler::Default());
                    break;
                case 1:
                    steps.Await(RunOnPool([] {}), TaskScheduler::Default());
                    break;
                default:
                    result = parameter.has_value() ? "something" : "nothing";
            }
            if (step == 1) {
                EXPECT_EQ(std::any_cast<std::string>(parameter), "7");
            }
            return result;
        })->Task();
    EXPECT_EQ(task.Result(), "nothing");
}

TEST(StepTaskSource, HoldsStepsToTheirRules) {
    const TaskCompletionSource<> pending;
    const auto running =
        Begin(Awaiting([&](Steps& s) { s.Await(pending.Task(), TaskScheduler::Default()); }));
    // Both refused calls come from outside a step and must leave the waiting source as it was.
    EXPECT_THROW(running->Begin(1), InvalidOperationException);
    EXPECT_THROW(running->Await(CompletedTask(), TaskScheduler::Default()), InvalidOperationException);
    EXPECT_FALSE(running->Task().IsCompleted());

    EXPECT_EQ(FailureOf(*Begin(Awaiting([](Steps&) {}))), "Step did not await any sub-task.");
    // The step belongs to the new source but awaits on the other one. Only the source whose step
    // is running may await, and the error lands in the new one, whose step threw it.
    EXPECT_EQ(FailureOf(*Begin(
                  Awaiting([&](Steps&) { running->Await(CompletedTask(), TaskScheduler::Default()); }))),
              "Invalid or missing dispatch context.");
    EXPECT_EQ(FailureOf(*Begin(Awaiting([&](Steps& s) {
                  s.Await(pending.Task(), TaskScheduler::Default());
                  s.Await(pending.Task(), TaskScheduler::Default());
              }))),
              "Cannot await more than once per step.");
    // Ending the awaited task as cancelled also ends the source that waits for it.
    pending.SetCanceled();
    EXPECT_THROW(running->Task().Wait(), TaskCanceledException);
}

TEST(StepTaskSource, MayBeginAnotherInAStep) {
    const auto end = [](Steps&, int, const std::any&) { return std::optional<std::string>("inner"); };
    const auto outer = Begin([&](Steps& steps, int step, const std::any& parameter) {
        if (step == 1) return std::optional(std::any_cast<std::string>(parameter));
        // The inner source begins and finishes while the outer step is still running, because
        // arguments are evaluated before the call. The outer source must then still be allowed to
        // await.
        steps.Await(Begin(end)->Task(), TaskScheduler::Default());
        return std::optional<std::string>();
    });
    EXPECT_EQ(FailureOf(*outer), "inner");
}

// A token cancelled beforehand keeps even step 0 from being taken. One cancelled during the wait
// wins over the awaited task, although that succeeds afterwards: the source ends as cancelled and
// not with "went on". An awaited task that is cancelled has the same effect without a token.
TEST(StepTaskSource, CancelsWithItsTokenAndItsTasks) {
    CancellationTokenSource canceler;
    canceler.Cancel();
    bool stepped = false;
    EXPECT_TRUE(Begin(Awaiting([&](Steps&) { stepped = true; }), canceler.Token())->Task().IsCanceled());
    EXPECT_FALSE(stepped);

    CancellationTokenSource later;
    const TaskCompletionSource<> pending;
    const auto stopped = Begin(
        [&](Steps& s, int step, const std::any&) {
            if (step == 1) return std::optional<std::string>("went on");
            s.Await(pending.Task(), TaskScheduler::Default());
            return std::optional<std::string>();
        },
        later.Token());
    later.Cancel();
    pending.SetResult();
    EXPECT_THROW(stopped->Task().Wait(), TaskCanceledException);

    const auto canceled =
        Begin(Awaiting([](Steps& s) { s.Await(FromCanceled(), TaskScheduler::Default()); }));
    EXPECT_THROW(canceled->Task().Wait(), TaskCanceledException);
}

// Catch decides how the task ends. Returning null turns the failure into a cancellation, and
// throwing from Catch itself ends the task with an AggregateException.
TEST(StepTaskSource, FailsWithWhatCatchMakesOfIt) {
    const auto fail = [](std::function<std::exception_ptr(std::exception_ptr)> onFailure) {
        const auto steps = std::make_shared<Steps>(Awaiting([](Steps&) { throw FormatException("broken"); }));
        steps->OnFailure = std::move(onFailure);
        steps->Begin(0);
        return steps->Task();
    };
    EXPECT_TRUE(fail([](auto) { return nullptr; }).IsCanceled());
    const Task<> both = fail([](auto) -> std::exception_ptr { throw KeyNotFoundException(); });
    EXPECT_THROW(both.Wait(), AggregateException);
}

}  // namespace
}  // namespace Brannoc
