/*
 * Checks tasks, the contexts they go on in, cancellation and parallel loops. A task is ended by
 * its coroutine or through a TaskCompletionSource, which then resumes whoever awaits it: on the
 * spot, on the pool, or on the context of the thread that awaited. What goes to a context runs
 * only when its own thread calls Execute, so tests with a context must pump it. Several tests
 * count owners, allocations or calls, because the order in which things are released is part of
 * what tasks promise.
 */
#include <atomic>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "core/errors/Errors.h"
#include "core/events/Event.h"
#include "core/tasks/AsyncOperationAwaiter.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/ForEachInParallel.h"
#include "core/tasks/SynchronizationContext.h"
#include "core/tasks/Task.h"
#include "tests/kit/Allocations.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;

/// Makes the test's thread the owner of a context, as the engine does for the main thread.
class TasksOnAContext : public testing::Test {
protected:
    TasksOnAContext() { SynchronizationContext::SetCurrent(&Context); }
    // The thread must forget the context before the member is destroyed, or later tests on this
    // thread would find a pointer to a dead object.
    ~TasksOnAContext() override { SynchronizationContext::SetCurrent(nullptr); }

    template <class T>
    void PumpUntilEnded(const Task<T>& task) {
        // Waiting with Result would block here, since the task may need this very thread to go on.
        // The loop ends only with the task.
        while (!task.IsCompleted())
            Context.Execute();
    }

    QueuedSynchronizationContext Context;
};

Task<int> Five() { co_return 5; }

Task<int> AwaitMany(int count) {
    int sum = 0;
    for (int i = 0; i < count; ++i)
        sum += co_await Five();
    co_return sum;
}

// If each await resumed through a nested call, 100000 of them would overflow the stack. The sum is
// 100000 * 5.
TEST(Task, AwaitingEndedTasksNeitherSuspendsNorDeepensTheStack) {
    EXPECT_EQ(AwaitMany(100'000).Result(), 500'000);
}

// The task and the name are taken by value, because a coroutine's frame outlives the call. The
// notes are just pointed to and must outlive the task.
Task<> Note(Task<int> task, std::string name, std::vector<std::string>* notes) {
    notes->push_back(name + std::to_string(co_await task));
}

TEST(Task, ResumesAllWhoAwaitInTheirOrder) {
    std::vector<std::string> notes;
    const TaskCompletionSource<int> source;
    const Task<> first = Note(source.Task(), "a", &notes);
    const Task<> second = Note(source.Task(), "b", &notes);
    // Both waiting tasks are resumed within this call, in the order in which they began to wait.
    // Later attempts to end the source change nothing: TrySetResult returns false and SetCanceled
    // throws.
    EXPECT_TRUE(source.TrySetResult(1));
    EXPECT_FALSE(source.TrySetResult(2));
    EXPECT_THROW(source.SetCanceled(), InvalidOperationException);
    EXPECT_THAT(notes, ElementsAre("a1", "b1"));
    EXPECT_TRUE(first.IsCompleted() && second.IsCompleted());
}

Task<> HoldWhile(std::shared_ptr<int> held, Task<> task) {
    co_await task;
    // Used after the wait, so the frame has to keep it until the coroutine goes on.
    ++*held;
}

TEST(Task, ReleasesWhatItHeldBeforeOthersGoOn) {
    const TaskCompletionSource<> source;
    auto held = std::make_shared<int>(0);
    const std::weak_ptr<int> watched = held;
    const Task<> holder = HoldWhile(std::move(held), source.Task());
    bool released = false;
    // By the time the callback runs, the coroutine's frame must have let go of the pointer. If the
    // task were marked as ended before that, whoever goes on could still find the resource held.
    WhenEnded(holder.State(), nullptr, [&] { released = watched.expired(); });
    source.SetResult();
    EXPECT_TRUE(released);
}

class Page : public Trackable {
public:
    Task<> Show(std::shared_ptr<int> held, Task<> load) {
        co_await load;
        // Touches the page after the wait, which is what must not happen once the page is gone.
        _shown = std::move(held);
    }

private:
    std::shared_ptr<int> _shown;
};

// Destroying the page doesn't end the task at once. When the load ends, the task is cancelled in
// place of being resumed, and its frame is released, which leaves the test as the only owner of
// the value.
TEST(Task, OfAnObjectIsCancelledWhenItWouldOutliveIt) {
    const TaskCompletionSource<> load;
    const auto held = std::make_shared<int>();
    auto page = std::make_unique<Page>();
    const Task<> show = page->Show(held, load.Task());
    page.reset();
    EXPECT_FALSE(show.IsCompleted());
    load.SetResult();
    EXPECT_TRUE(show.IsCanceled());
    EXPECT_EQ(held.use_count(), 1);
}

class Popup : public Trackable {
public:
    // No coroutine, so the popup's end doesn't cancel it directly. The handler holds the source;
    // when the event goes with the popup, so does the last one who could end the task.
    Task<> WhenClosed() {
        const TaskCompletionSource<> closed;
        Closed += [closed] { closed.SetResult(); };
        return closed.Task();
    }
    Event<> Closed;
};

Task<> NoteClosing(Task<> closed, std::string* notes) {
    try {
        co_await closed;
        *notes += "closed";
    } catch (const TaskCanceledException&) {
        *notes += "gone";
    }
}

TEST_F(TasksOnAContext, AreCancelledWhenNobodyIsLeftToEndThem) {
    std::string notes;
    auto popup = std::make_unique<Popup>();
    const Task<> waiting = NoteClosing(popup->WhenClosed(), &notes);
    popup.reset();
    EXPECT_EQ(notes, "") << "nobody looks at a popup that is just being destroyed";
    // The cancellation is posted to the context, so the waiting code doesn't run in the midst of
    // the popup's destructor.
    Context.Execute();
    EXPECT_EQ(notes, "gone");
}

// The co_return is never reached, but it makes this a coroutine. Without it the exception would
// fly to the caller and not end up in the task.
Task<> Throw(std::exception_ptr failure) {
    std::rethrow_exception(failure);
    co_return;
}

TEST(Task, TellsFailureFromCancellation) {
    const Task<> failed = Throw(std::make_exception_ptr(FormatException("bad")));
    EXPECT_TRUE(failed.IsFaulted());
    EXPECT_EQ(MessageOf(failed.Failure()), "bad");
    EXPECT_THROW(failed.Wait(), FormatException);

    // A cancellation is no failure: Failure stays empty, though Wait throws. The continuation
    // rethrows it from its own Wait and so ends as cancelled too.
    const Task<> canceled = Throw(std::make_exception_ptr(TaskCanceledException()));
    EXPECT_TRUE(canceled.IsCanceled());
    EXPECT_FALSE(canceled.Failure());
    EXPECT_THROW(canceled.Wait(), TaskCanceledException);
    const Task<> next = ContinueWith(canceled, [](const Task<>& task) { task.Wait(); });
    EXPECT_THROW(next.Wait(), TaskCanceledException);
    EXPECT_TRUE(next.IsCanceled());

    // A failure outranks a cancellation. A single one is thrown as it is, and two or more are
    // wrapped in an AggregateException.
    EXPECT_THROW(WhenAll({canceled, failed, CompletedTask()}).Wait(), FormatException);
    EXPECT_THROW(WhenAll({failed, failed}).Wait(), AggregateException);
    EXPECT_THROW(WhenAll({canceled, CompletedTask()}).Wait(), TaskCanceledException);
}

Task<> VisitPool(std::vector<std::thread::id>* visited) {
    visited->push_back(std::this_thread::get_id());
    visited->push_back(co_await RunOnPool([] { return std::this_thread::get_id(); }));
    visited->push_back(std::this_thread::get_id());
}

// The first and last visits are on the test's thread and the middle one is on the pool. The last
// one comes through the context, so without the pumping the task would never end.
TEST_F(TasksOnAContext, GoOnWhereTheyAwaited) {
    std::vector<std::thread::id> visited;
    PumpUntilEnded(VisitPool(&visited));
    const auto here = std::this_thread::get_id();
    EXPECT_THAT(visited, ElementsAre(here, testing::Ne(here), here));
}

TEST_F(TasksOnAContext, FromThePoolGoOnOnThePool) {
    // The source is ended once from a thread with a context and once from a thread without. In
    // neither case may the task go on in the thread that ends the source.
    for (SynchronizationContext* const ending : {static_cast<SynchronizationContext*>(&Context), {}}) {
        SynchronizationContext::SetCurrent(ending);
        const TaskCompletionSource<> source;
        const Task<std::thread::id> task = RunOnPool([task = source.Task()]() -> Task<std::thread::id> {
            // The lambda's captures are gone after the first wait; nothing of them is used then.
            co_await task;
            co_return std::this_thread::get_id();
        });
        // Gives the pool time to reach the wait, so that the source really is ended while the task
        // is waiting.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        source.SetResult();
        EXPECT_NE(task.Result(), std::this_thread::get_id());
    }
}

// Awaiting a context moves the rest of the coroutine to that context's thread.
Task<bool> SwitchTo(SynchronizationContext* context, std::thread::id expected) {
    co_await *context;
    co_return std::this_thread::get_id() == expected;
}

TEST_F(TasksOnAContext, ChangeOverToAContextByAwaitingIt) {
    const auto here = std::this_thread::get_id();
    EXPECT_TRUE(SwitchTo(&Context, here).IsCompleted()) << "no detour when already there";
    // From the pool the way leads through the context's queue, so this task ends only when the
    // test's thread executes it.
    const Task<bool> fromPool = RunOnPool([&] { return SwitchTo(&Context, here); });
    PumpUntilEnded(fromPool);
    EXPECT_TRUE(fromPool.Result());
}

Task<std::thread::id> Follow(Task<> task, bool force) {
    co_await task.ContinueOn(TaskScheduler::Default(), force);
    co_return std::this_thread::get_id();
}

// An ended task normally lets the awaiting code run straight on in its thread. With force the
// change to the pool happens all the same.
TEST(Task, ChangesSchedulerForAnEndedTaskOnlyWhenForced) {
    EXPECT_EQ(Follow(CompletedTask(), false).Result(), std::this_thread::get_id());
    EXPECT_NE(Follow(CompletedTask(), true).Result(), std::this_thread::get_id());
}

// Send returns after its work has run, so the pool thread waits until the test's thread pumps. An
// exception from the work is thrown in the sender and not out of Execute.
TEST_F(TasksOnAContext, SendHandsTheFailureToTheSender) {
    const Task<> sender = RunOnPool([&] { Context.Send([] { throw KeyNotFoundException(); }); });
    PumpUntilEnded(sender);
    EXPECT_THROW(sender.Wait(), KeyNotFoundException);
    // Only the thread that owns the context may execute it.
    EXPECT_THROW(RunOnPool([&] { Context.Execute(); }).Wait(), InvalidOperationException);
}

// The inner post is made while the queue is being worked off and has to wait for the next Execute.
// Otherwise work that keeps posting itself would never let the frame end.
TEST_F(TasksOnAContext, PostsMadeWhileExecutingWaitForTheNextTime) {
    std::string calls;
    Context.Post([&] {
        calls += "1";
        Context.Post([&] { calls += "2"; });
    });
    Context.Execute();
    EXPECT_EQ(calls, "1");
    Context.Execute();
    EXPECT_EQ(calls, "12");
}

struct Download : AsyncOperation {
    using AsyncOperation::Complete;
};

Task<> Await(std::shared_ptr<Download> download) { co_await download; }

// One who awaits before the end is resumed by Complete, and one who comes afterwards doesn't wait
// at all.
TEST(AsyncOperation, ResumesWhoAwaitsIt) {
    const auto download = std::make_shared<Download>();
    const Task<> early = Await(download);
    EXPECT_FALSE(early.IsCompleted());
    download->Complete();
    EXPECT_TRUE(early.IsCompleted());
    EXPECT_TRUE(Await(download).IsCompleted());
}

// In each round four threads compete to end the task while four others wait for its result.
// Exactly one TrySetResult may return true, and all four readers must get a value. The many rounds
// make it likelier that the threads collide.
TEST(Task, EndsOnceUnderManyThreads) {
    for (int round = 0; round < 200; ++round) {
        const TaskCompletionSource<int> source;
        std::atomic<int> winners = 0;
        std::atomic<int> seen = 0;
        std::vector<std::thread> threads;
        for (int i = 0; i < 4; ++i) {
            threads.emplace_back([&, i] { winners += source.TrySetResult(i); });
            threads.emplace_back([&] { seen += source.Task().Result() >= 0; });
        }
        for (std::thread& thread : threads)
            thread.join();
        ASSERT_EQ(winners, 1);
        ASSERT_EQ(seen, 4);
    }
}

Task<std::string> MessageOnPool(Task<> task) {
    // Moves to the pool first, so that the eight readers await and catch in parallel and not one
    // after the other on the test's thread.
    co_await CompletedTask().ContinueOn(TaskScheduler::Default(), true);
    std::string message;
    try {
        co_await task;
    } catch (const FormatException& exception) {
        message = exception.what();
    }
    co_return message;
}

// The readers catch the same exception at once and read its message. The source leaves its scope
// before they are done, so the failure must live on in the tasks.
TEST(Task, HandsOneFailureToManyThreads) {
    for (int round = 0; round < 200; ++round) {
        std::vector<Task<std::string>> readers;
        {
            const TaskCompletionSource<> source;
            for (int i = 0; i < 8; ++i)
                readers.push_back(MessageOnPool(Follow(source.Task(), true)));
            source.SetException(std::make_exception_ptr(FormatException("bad")));
        }
        for (const auto& reader : readers)
            ASSERT_EQ(reader.Result(), "bad");
    }
}

// "b" is taken off when its registration leaves the scope. The second Cancel calls nobody again,
// and "c", registered after the cancellation, is called right away, which gives "ac".
TEST(CancellationToken, CallsBackOnceUnlessTakenOff) {
    CancellationTokenSource source;
    std::string calls;
    const auto kept = source.Token().Register([&] { calls += "a"; });
    {
        const auto dropped = source.Token().Register([&] { calls += "b"; });
    }
    source.Cancel();
    source.Cancel();
    const auto late = source.Token().Register([&] { calls += "c"; });
    EXPECT_EQ(calls, "ac");
    EXPECT_THROW(source.Token().ThrowIfCancellationRequested(), OperationCanceledException);
    EXPECT_FALSE(CancellationToken().IsCancellationRequested());
}

// The failing callback stands between the two others, so whichever end Cancel starts from, one of
// them comes after it. The exception leaves Cancel only once all have been called.
TEST(CancellationToken, CallsAllBackAlsoWhenOneFails) {
    CancellationTokenSource source;
    int calls = 0;
    const auto earlier = source.Token().Register([&] { ++calls; });
    const auto failing = source.Token().Register([] { throw FormatException("bad"); });
    const auto later = source.Token().Register([&] { ++calls; });
    EXPECT_THROW(source.Cancel(), FormatException);
    EXPECT_EQ(calls, 2);
}

TEST(CancellationToken, WaitsForTheCallbackThatIsTakenOff) {
    CancellationTokenSource source;
    std::atomic<bool> runs = false;
    std::atomic<bool> hasRun = false;
    auto registration = source.Token().Register([&] {
        runs = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        hasRun = true;
    });
    std::thread canceler([&] { source.Cancel(); });
    // The callback must have begun before it is taken off, or it might be removed without ever
    // having run.
    while (!runs)
        std::this_thread::yield();
    // Taking off a callback that is running in another thread blocks until it has finished. Only
    // then may its owner destroy what the callback uses.
    registration = {};
    EXPECT_TRUE(hasRun) << "what it uses may go now";
    canceler.join();
}

// The callback registered last is called first. It destroys the source and takes off both
// registrations, among them its own, which must not wait for itself to finish. As "b" is taken off
// before its turn, just "a" is noted.
TEST(CancellationToken, MayLoseItsSourceInACallback) {
    auto source = std::make_unique<CancellationTokenSource>();
    std::string calls;
    CancellationRegistration others[2];
    others[0] = source->Token().Register([&] { calls += "b"; });
    others[1] = source->Token().Register([&] {
        calls += "a";
        source.reset();
        for (CancellationRegistration& registration : others)
            registration = {};
    });
    source->Cancel();
    EXPECT_EQ(calls, "a");
}

// The outer callback owns the registration of the inner one. Dropping "b" removes its outer
// callback, and the inner one goes with it. On Cancel the outer callback of "a" comes first, and
// releasing it takes off the inner one before its turn.
TEST(CancellationToken, LetsACallbackOwnAnother) {
    CancellationTokenSource source;
    std::string calls;
    const auto register2 = [&](const char* name) {
        const auto inner = std::make_shared<CancellationRegistration>(
            source.Token().Register([&calls, name] { calls += name; }));
        return source.Token().Register([&calls, inner] { calls += "outer "; });
    };
    const auto kept = register2("a");
    { const auto dropped = register2("b"); }
    source.Cancel();
    EXPECT_EQ(calls, "outer ");
}

Task<std::vector<int>> Load(int size) { co_return std::vector<int>(static_cast<std::size_t>(size)); }
// The vector is gone when the task ends, so the pointer may be compared but not read through.
Task<const int*> Locate(Task<std::vector<int>> task) {
    const std::vector<int> loaded = co_await std::move(task);
    co_return loaded.data();
}

Task<std::size_t> AwaitTwice(Task<std::vector<int>> task) {
    const std::vector<int> first = co_await task;
    const std::vector<int> second = co_await task;
    co_return first.size() + second.size();
}

TEST(Task, MovesItsResultToItsOnlyReader) {
    Task<std::vector<int>> task = Load(5);
    const int* const data = task.Result().data();
    // The sole owner of a task is moved into the await, so the vector is moved out and keeps its
    // buffer.
    EXPECT_EQ(Locate(std::move(task)).Result(), data);

    const Task<std::vector<int>> kept = Load(5);
    // Here the test still holds the task, so the reader must get a copy, and the kept result stays
    // whole with its 5 elements.
    EXPECT_NE(Locate(kept).Result(), kept.Result().data());
    EXPECT_EQ(kept.Result().size(), 5u);
    // Awaiting a task without moving it must leave the result in place, or the second wait would
    // find an empty vector and the sum would be 5.
    EXPECT_EQ(AwaitTwice(Load(5)).Result(), 10u);
}

TEST(Task, AwaitingAllocatesNothing) {
    const TaskCompletionSource<int> source;
    std::vector<std::string> notes;
    // Makes room beforehand, so that noting the name can't allocate and blur the count.
    notes.reserve(1);
    const Task<> waiting = Note(source.Task(), "a", &notes);
    const std::size_t before = AllocationCount();
    source.SetResult(1);
    EXPECT_EQ(AllocationCount(), before);
}

TEST(ForEachInParallel, DoesEachPartOnceAndThrowsWhatHasFailed) {
    std::vector<int> calls(1000);
    // The counter needs no lock, because each index has an element of its own. If an index were
    // done twice or left out, its count would differ from 1.
    ForEachInParallel(calls.size(), [&](std::size_t index) { ++calls[index]; });
    EXPECT_EQ(std::ranges::count(calls, 1), std::ssize(calls));

    std::atomic<int> done = 0;
    const auto failAt3 = [&](std::size_t index) {
        if (index == 3) throw InvalidOperationException("no");
        ++done;
    };
    EXPECT_THROW(ForEachInParallel(10, failAt3), InvalidOperationException);
    // The failure of one index doesn't stop the others: 10 - 1 = 9 are done before the exception
    // is thrown on to the caller.
    EXPECT_EQ(done, 9);
}

}  // namespace
}  // namespace Ovrin
