/*
 * Checks the bridges between routines, which an engine resumes frame by frame, and tasks, which
 * are awaited. EnumeratorToTask gives a task that ends when its routine does, and Enumerator gives
 * a routine that waits for a task. Since a routine returns no value, result and error travel in a
 * shared TaskResult holder. Most tests resume the routine by hand through Host, so each MoveNext
 * stands for one frame. Forget and WaitTaskOrCancel are tested with plain task sources.
 */
#include <gtest/gtest.h>
#include <optional>
#include <string>

#include "runtime-kit/tasks/EnumeratorToTask.h"
#include "runtime-kit/tasks/Forget.h"
#include "runtime-kit/tasks/TaskEnumerator.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

/// Holds the routine that was started last, as an engine would.
struct Host {
    // Starting another routine replaces the one held before. The function refers to this host,
    // which must outlive it.
    EnumeratorToTask::Starter Starter() {
        return [this](Routine routine) { Running = std::move(routine); };
    }
    Routine Running;
};

using Text = std::shared_ptr<TaskResult<std::string>>;

Routine Fetch(Text result) {
    co_yield NextFrame;
    result->Result = "token";
}

// Reports its failure through the holder and ends normally, unlike Break, which throws.
Routine FetchInVain(Text result, std::exception_ptr error) {
    result->Error = error;
    co_return;
}

Routine Break() {
    co_yield NextFrame;
    throw FormatException("broken");
}

// The task follows each way a routine can end: running out completes it, an exception fails it,
// and destroying the routine cancels it, even if it was never started. No task is left waiting for
// a routine that is gone.
TEST(EnumeratorToTask, EndsAsTheRoutineDoes) {
    Host host;
    const auto result = std::make_shared<TaskResult<std::string>>();
    const Task<std::string> fetched = EnumeratorToTask::Start(host.Starter(), Fetch(result), result);
    EXPECT_TRUE(host.Running.MoveNext());
    EXPECT_FALSE(fetched.IsCompleted());
    EXPECT_FALSE(host.Running.MoveNext());
    EXPECT_EQ(fetched.Result(), "token");

    const Task<> failed = EnumeratorToTask::Start(host.Starter(), Break());
    EXPECT_TRUE(host.Running.MoveNext());
    // The exception reaches both sides: whoever resumes the routine and whoever waits for the
    // task.
    EXPECT_THROW(host.Running.MoveNext(), FormatException);
    EXPECT_THROW(failed.Wait(), FormatException);

    const Task<> stopped = EnumeratorToTask::Start(host.Starter(), Break());
    EXPECT_TRUE(host.Running.MoveNext());
    host.Running = nullptr;
    EXPECT_TRUE(stopped.IsCanceled());

    const Task<> neverStarted = EnumeratorToTask::Start([](Routine) {}, Break());
    EXPECT_TRUE(neverStarted.IsCanceled());
}

struct Shop : Trackable {
    Routine Fill(Text result) {
        co_yield NextFrame;
        result->Result = "full";
    }
};

// The routine is a member function of Shop and is paused when the shop is destroyed. The next
// MoveNext must end it without going on in the body, and the task is cancelled instead of
// completing.
TEST(EnumeratorToTask, IsCancelledWhenTheObjectOfTheRoutineGoes) {
    Host host;
    auto shop = std::make_unique<Shop>();
    const auto result = std::make_shared<TaskResult<std::string>>();
    const Task<std::string> filled = EnumeratorToTask::Start(host.Starter(), shop->Fill(result), result);
    EXPECT_TRUE(host.Running.MoveNext());
    shop.reset();
    EXPECT_FALSE(host.Running.MoveNext());
    EXPECT_TRUE(filled.IsCanceled());
}

Routine Forever() {
    while (true)
        co_yield NextFrame;
}

// Gives true for a cancelled task and false for one that ended normally; another exception fails
// the returned task.
Task<bool> IsStopped(Task<> task) {
    try {
        co_await task;
    } catch (const TaskCanceledException&) {
        co_return true;
    }
    co_return false;
}

TEST(EnumeratorToTask, TellsWhoAwaitsThatTheHookIsGone) {
    GameLoop game;
    // This routine never ends by itself, so only the end of the hook can finish the task.
    const Task<bool> isStopped = IsStopped(EnumeratorToTask::Start(RuntimeHook::StartCoroutine, Forever()));
    game.Step();
    EXPECT_FALSE(isStopped.IsCompleted());
    RuntimeHook::Deinitialize();
    game.Step();  // it goes at the end of the frame, who waited hears of it with the next
    game.Step();
    // Stops the test here if the task has not ended, because Result would otherwise wait for it.
    ASSERT_TRUE(isStopped.IsCompleted());
    EXPECT_TRUE(isStopped.Result());
}

TEST(EnumeratorToTask, EndsWithTheErrorThatTheHolderShows) {
    Host host;
    const auto result = std::make_shared<TaskResult<std::string>>();
    // Takes the error with its exact type, since make_exception_ptr copies what its parameter type
    // says. That type decides the outcome: a TaskCanceledException in the holder cancels the task,
    // another error makes it faulted.
    const auto end = [&](auto error) {
        const auto task = EnumeratorToTask::Start(
            host.Starter(), FetchInVain(result, std::make_exception_ptr(error)), result);
        EXPECT_FALSE(host.Running.MoveNext());
        return task.Status();
    };
    EXPECT_EQ(end(KeyNotFoundException()), TaskStatus::Faulted);
    EXPECT_EQ(end(TaskCanceledException()), TaskStatus::Canceled);
}

// A routine that only waits for a task needs no second wrapper. Given the same holder, Start
// returns the original task and leaves the host empty. Without the holder, the routine is started
// like any other.
TEST(EnumeratorToTask, StartsNothingForARoutineThatWaitsForATask) {
    Host host;
    Text result;
    const auto task = FromResult(std::string("token"));
    const Routine waiting = Enumerator(task, result);
    EXPECT_EQ(EnumeratorToTask::Start(host.Starter(), waiting, result), task);
    EXPECT_FALSE(host.Running);
    const auto withoutHolder = EnumeratorToTask::Start<std::string>(host.Starter(), waiting);
    EXPECT_FALSE(host.Running.MoveNext());
    EXPECT_EQ(withoutHolder.Result(), "");

    EXPECT_THROW(std::ignore = EnumeratorToTask::Start(nullptr, waiting), ArgumentNullException);
    EXPECT_THROW(std::ignore = EnumeratorToTask::Start(host.Starter(), nullptr), ArgumentNullException);
}

// The holder starts out null and is created by Enumerator, while an existing one is filled again,
// which is why the copy in givenByOthers sees the later error. Failure and cancellation are stored
// and not thrown from MoveNext, and a later success clears the old error.
TEST(TaskEnumerator, WaitsAndFillsTheHolder) {
    const TaskCompletionSource<std::string> source;
    Text result;
    const auto waiting = Enumerator(source.Task(), result);
    EXPECT_TRUE(waiting->MoveNext());
    source.SetResult("token");
    EXPECT_FALSE(waiting->MoveNext());
    EXPECT_EQ(result->Result, "token");
    EXPECT_FALSE(result->Error);

    const Text givenByOthers = result;
    const auto failure = std::make_exception_ptr(FormatException("broken"));
    EXPECT_FALSE(Enumerator(FromException<std::string>(failure), result)->MoveNext());
    EXPECT_EQ(givenByOthers->Error, failure);
    EXPECT_FALSE(Enumerator(FromCanceled<std::string>(), result)->MoveNext());
    EXPECT_THROW(std::rethrow_exception(result->Error), OperationCanceledException);
    EXPECT_FALSE(Enumerator(FromResult(std::string("again")), result)->MoveNext());
    EXPECT_FALSE(result->Error);
    EXPECT_FALSE(Enumerator(FromException(failure))->MoveNext());
}

struct Popup {
    TaskCompletionSource<> Closed;
};

// Takes a pointer to the owner so that it can destroy the popup, together with the task source it
// has just awaited.
Task<> FreeOnceClosed(std::unique_ptr<Popup>* popup) {
    co_await (*popup)->Closed.Task();
    popup->reset();
}

TEST(Forget, LogsAFailureAlsoWhenItsSourceIsGone) {
    RecordedLog log;
    auto popup = std::make_unique<Popup>();
    const Task<> closing = FreeOnceClosed(&popup);
    Forget(popup->Closed.Task());
    // The waiting coroutine resumes inside this call and destroys the source, so the popup is
    // already gone when the call returns. Forget watches the same task and has to cope with that.
    popup->Closed.SetResult();
    EXPECT_FALSE(popup);
    EXPECT_TRUE(log.Messages.empty());

    Forget(FromException(std::make_exception_ptr(FormatException("broken"))));
    EXPECT_EQ(log.Messages.size(), 1u);
    // Cancellation is logged as well, not only failure. The message names the source file that
    // called Forget.
    Forget(FromCanceled());
    ASSERT_EQ(log.Messages.size(), 2u);
    EXPECT_NE(log.Messages.back().find("TaskBridgesTest.cpp"), std::string::npos);
}

// The result of quick arrives before the cancellation and is kept. For slow the cancellation comes
// first, and it ends the source's own task too, not only the one returned by WaitAsync.
TEST(WaitTaskOrCancel, EndsWithWhicheverComesFirst) {
    CancellationTokenSource canceler;
    const TaskCompletionSource<int> quick;
    const TaskCompletionSource<int> slow;
    const Task<int> first = WaitTaskOrCancel::WaitAsync(quick, canceler.Token());
    const Task<int> second = WaitTaskOrCancel::WaitAsync(slow, canceler.Token());
    quick.SetResult(1);
    canceler.Cancel();
    EXPECT_EQ(first.Result(), 1);
    EXPECT_TRUE(second.IsCanceled());
    EXPECT_TRUE(slow.Task().IsCanceled());

    // The optional lets the source be destroyed before it has a result. Whoever waits is then
    // cancelled instead of waiting forever, although nobody cancels the token.
    std::optional<TaskCompletionSource<int>> dropped(std::in_place);
    const Task<int> third = WaitTaskOrCancel::WaitAsync(*dropped, CancellationTokenSource().Token());
    dropped.reset();
    EXPECT_THROW(third.Wait(), TaskCanceledException);
}

}  // namespace
}  // namespace Brannoc
