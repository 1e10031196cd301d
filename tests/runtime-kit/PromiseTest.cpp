/*
 * Covers promises on their own, gathered into an aggregate, and driven by a routine. Work opens
 * the protected steps of a promise, so a test can set its progress and outcome by hand. An
 * EnumeratorPromise moves its routine on with each Process, and what the routine yields decides
 * progress and outcome. Promises begun with Start are driven by the frame loop, so those tests
 * step the game, while others call Process directly.
 */
#include <gtest/gtest.h>
#include <string>

#include "engine/loop/Coroutine.h"
#include "runtime-kit/hook/AggregatePromise.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/EnumeratorPromise.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

using State = PromiseBase::State;
using Text = std::shared_ptr<std::string>;

/// Its progress and end are in the hands of a test.
struct Work : Promise<Text> {
    using PromiseBase::FinalizeProcessing;
    using PromiseBase::SetProgress;
};

// Running matches none of the cases, so Make(State::Running) returns a promise that is still open.
void End(Work& work, State outcome) {
    if (outcome == State::Fulfilled) work.Fulfill(std::make_shared<std::string>("done"));
    if (outcome == State::Failed) work.Fail("broken");
    if (outcome == State::Cancelled) work.Cancel();
}

std::shared_ptr<Work> Make(State state) {
    auto work = std::make_shared<Work>();
    End(*work, state);
    return work;
}

/// Notes which callbacks a promise calls, and that it is done by then.
std::string Watch(Promise<Text>& promise, std::string& calls) {
    // The promise and the string are captured by reference, so both must still be there whenever a
    // callback runs.
    const auto note = [&](const std::string& call) { calls += promise.IsDone() ? call : "too early"; };
    promise.AddFulfilled([note](const Text& text) { note(*text); })
        ->AddFailed([note](const std::string& reason) { note(reason); })
        ->AddCancelled([note] { note("cancelled"); });
    // For a promise that has already ended, the callbacks ran while they were being added, so this
    // is the full record. For a running one it is still what the caller passed in.
    return calls;
}

TEST(Promise, CallsOnceForTheFirstOutcome) {
    const struct {
        State Outcome;
        const char* Called;
        float Progress;
    } cases[] = {
        {State::Fulfilled, "done", 1}, {State::Failed, "broken", 0}, {State::Cancelled, "cancelled", 0}};
    for (const auto& [outcome, called, progress] : cases) {
        std::string early;
        const auto work = Make(State::Running);
        Watch(*work, early);
        End(*work, outcome);
        // The first outcome holds: none of these three calls may change the state or reach a
        // callback again.
        work->Cancel();
        work->Fulfill();
        work->Fail("again");
        EXPECT_EQ(early, called);
        EXPECT_EQ(work->CurrentState(), outcome);
        EXPECT_EQ(work->Progress(), progress);

        std::string late;
        EXPECT_EQ(Watch(*work, late), called);
    }
}

struct Screen : Trackable {
    void Show(const Text&) { ++Calls; }
    void Report(const std::string&) { ++Calls; }
    void Close() { ++Calls; }
    int Calls = 0;
};

TEST(Promise, CallsNobodyWhoHasLeft) {
    Screen screen;
    for (const State outcome : {State::Fulfilled, State::Failed, State::Cancelled}) {
        const auto work = Make(State::Running);
        // Each Bind makes a new handler, so removal works only because handlers of the same object
        // and method compare as equal.
        work->AddFulfilled(Bind<&Screen::Show>(&screen))
            ->AddFailed(Bind<&Screen::Report>(&screen))
            ->AddCancelled(Bind<&Screen::Close>(&screen))
            ->RemoveFulfilled(Bind<&Screen::Show>(&screen))
            ->RemoveFailed(Bind<&Screen::Report>(&screen))
            ->RemoveCancelled(Bind<&Screen::Close>(&screen));
        End(*work, outcome);
    }
    EXPECT_EQ(screen.Calls, 0);
}

TEST(Promise, MayLoseItsOwnerInACallback) {
    auto work = Make(State::Running);
    std::string calls;
    work->AddFulfilled([&](const Text& text) {
        // The promise is already fulfilled, so this callback runs at once and writes before the
        // outer one does.
        work->AddFulfilled([&](const Text&) { calls += "inner "; });
        // This drops the test's only owner, yet text is read afterwards, so the payload has to
        // last until the callback returns.
        work = nullptr;
        calls += *text;
    });
    work->Fulfill(std::make_shared<std::string>("done"));
    EXPECT_EQ(calls, "inner done");
}

TEST(Promise, MayLoseItsOwnerWhileCallbacksAreAdded) {
    auto work = Make(State::Fulfilled);
    int calls = 0;
    // The callback runs inside AddFulfilled and drops the test's only owner. The rest of the chain
    // works on what the call returned, which has to keep the promise alive. Only the last callback
    // raises calls, as the promise did not fail.
    work->AddFulfilled([&](const Text&) { work = nullptr; })
        ->AddFailed([&](const std::string&) { ++calls; })
        ->AddFulfilled([&](const Text&) { ++calls; });
    EXPECT_EQ(calls, 1);
}

TEST(AggregatePromise, ComesOutAsItsPromisesDo) {
    const auto unknown = Make(State::Running);
    // Finalizing without an outcome leaves a promise that is done while its state still says
    // Running, which the aggregate reports as unknown.
    unknown->FinalizeProcessing();
    const auto running = Make(State::Running);
    const auto fulfilled = Make(State::Fulfilled);
    const auto failed = Make(State::Failed);
    const auto cancelled = Make(State::Cancelled);
    // An empty list is fulfilled at once and null entries are skipped. One failure ends the
    // aggregate even while another promise is running. CanFail forgives failures but not
    // cancellations.
    const struct {
        std::vector<std::shared_ptr<PromiseBase>> Promises;
        bool CanFail;
        State Outcome;
        const char* Reason;
    } cases[] = {
        {{}, false, State::Fulfilled, ""},
        {{nullptr, fulfilled}, false, State::Fulfilled, ""},
        {{running, failed}, false, State::Failed, "One of the aggregated promises failed"},
        {{fulfilled, failed}, true, State::Fulfilled, ""},
        {{fulfilled, cancelled}, true, State::Failed, "One of the aggregated promises was cancelled"},
        {{fulfilled, unknown}, false, State::Failed, "One of the aggregated promises is in an unknown state"},
    };
    for (const auto& [promises, canFail, outcome, reason] : cases) {
        const auto aggregate = AggregatePromise::Start(promises, canFail);
        EXPECT_EQ(aggregate->CurrentState(), outcome) << reason;
        EXPECT_EQ(aggregate->FailReason(), reason);
    }
    EXPECT_EQ(AggregatePromise::Start({failed})->FailStack(), failed->FailStack());
}

TEST(AggregatePromise, FollowsTheProgressOfItsPromises) {
    GameLoop game;
    const std::shared_ptr<Work> works[] = {Make(State::Running), Make(State::Running), Make(State::Running)};
    const auto aggregate = AggregatePromise::Start({works[0], works[1], works[2]});
    works[0]->SetProgress(0.5f);
    works[1]->SetProgress(1);
    works[2]->SetProgress(2);
    game.Step();
    // Progress is the mean of the three, with the 2 counted as 1: (0.5 + 1 + 1) / 3.
    EXPECT_FLOAT_EQ(aggregate->Progress(), 2.5f / 3);
    for (const auto& work : works)
        work->Fulfill();
    // The aggregate looks at its promises once per frame, so it is not done until the next step.
    EXPECT_FALSE(aggregate->IsDone());
    game.Step();
    EXPECT_EQ(aggregate->CurrentState(), State::Fulfilled);
}

// A yielded number becomes the progress, and the result is yielded last unless it is empty. The
// coroutine frame keeps its own copy of held, so the use count tells whether the routine still
// exists.
Routine Load(Yielded result, [[maybe_unused]] std::shared_ptr<int> held = nullptr) {
    co_yield 0.25f;
    co_yield NextFrame;
    if (!result.IsEmpty()) co_yield result;
}

Routine Break() {
    co_yield NextFrame;
    throw FormatException("broken");
}

TEST(EnumeratorPromise, ComesOutAsTheRoutineSays) {
    const auto run = [](const std::shared_ptr<EnumeratorPromise<Text>>& promise) {
        while (promise->Process()) {
        }
        return promise->CurrentState();
    };
    const auto text = std::make_shared<std::string>("done");
    const auto fulfilled = std::make_shared<EnumeratorPromise<Text>>(Load(Yielded::Object(text)));
    EXPECT_EQ(run(fulfilled), State::Fulfilled);
    EXPECT_EQ(fulfilled->Payload(), text);

    // Text yielded to a promise of another payload type is taken as the reason of a failure, and
    // progress stays at the 0.25 reached before.
    const auto failed = std::make_shared<EnumeratorPromise<Text>>(Load("no room"));
    EXPECT_EQ(run(failed), State::Failed);
    EXPECT_EQ(failed->FailReason(), "no room");
    EXPECT_EQ(failed->Progress(), 0.25f);

    // With true as second argument the routine may end without a payload. Without it, Process
    // throws, and the promise is done although its state stays Running.
    EXPECT_EQ(run(std::make_shared<EnumeratorPromise<Text>>(Load({}), true)), State::Fulfilled);
    const auto forgetful = std::make_shared<EnumeratorPromise<Text>>(Load({}));
    EXPECT_THROW(run(forgetful), PromiseException);
    EXPECT_TRUE(forgetful->IsDone());
    EXPECT_EQ(forgetful->CurrentState(), State::Running);
}

TEST(EnumeratorPromise, FailsWithItsRoutine) {
    const auto typed = std::make_shared<EnumeratorPromise<Text>>(Break(), true);
    EXPECT_TRUE(typed->Process());
    // This typed promise passes the exception on to the caller and is failed afterwards, whereas
    // the plain one below only returns false and keeps the message.
    EXPECT_THROW(typed->Process(), FormatException);
    EXPECT_FALSE(typed->Process());
    EXPECT_EQ(typed->CurrentState(), State::Failed);
    EXPECT_EQ(typed->FailReason(), "broken");

    const auto plain = std::make_shared<EnumeratorPromise<>>(Break());
    EXPECT_TRUE(plain->Process());
    EXPECT_FALSE(plain->Process());
    EXPECT_EQ(plain->FailReason(), "broken");
}

struct Shop : Trackable {
    // The routine uses its object again after the yield, so it must not be resumed once the Shop
    // is gone.
    Routine Fill() {
        co_yield NextFrame;
        ++Offers;
    }
    int Offers = 0;
};

TEST(EnumeratorPromise, IsCancelledWhenTheObjectOfItsRoutineGoes) {
    // Flattening wraps the routine in another one, and the tie to the Shop has to survive that
    // too.
    for (const bool isFlat : {false, true}) {
        auto shop = std::make_unique<Shop>();
        const auto filled =
            std::make_shared<EnumeratorPromise<>>(isFlat ? ToRecursive(shop->Fill()) : shop->Fill());
        EXPECT_TRUE(filled->Process());
        shop.reset();
        EXPECT_FALSE(filled->Process());
        EXPECT_EQ(filled->CurrentState(), State::Cancelled);
    }
}

TEST(EnumeratorPromise, LivesByTheFrameUntilItIsDone) {
    GameLoop game;
    // The update event is static and may have other handlers, so the test compares with the count
    // it found.
    const std::size_t before = RuntimeHook::OnUpdate.RegisteredActionsCount();
    const auto held = std::make_shared<int>();
    bool done = false;
    // Nobody here keeps the promise, so the update event has to hold it until it is done and then
    // let go of it and its routine.
    EnumeratorPromise<>::Start(Load({}, held))->AddFulfilled([&] { done = true; });
    game.Step();
    EXPECT_GT(held.use_count(), 1);
    EXPECT_FALSE(done);
    game.Step();
    EXPECT_TRUE(done);
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_EQ(RuntimeHook::OnUpdate.RegisteredActionsCount(), before);

    EnumeratorPromise<>::Start(Load({}, held));
    // Shutting the hook down also releases a promise that has not ended, along with its routine.
    RuntimeHook::Deinitialize();
    EXPECT_EQ(held.use_count(), 1);
}

TEST(EnumeratorPromise, WithoutARoutineWaitsToBeProcessed) {
    const auto promise = EnumeratorPromise<>::Start(nullptr);
    EXPECT_FALSE(promise->IsDone());
    // Start does not settle a promise without a routine. The first Process finds nothing to run
    // and fulfils it.
    EXPECT_FALSE(promise->Process());
    EXPECT_EQ(promise->CurrentState(), State::Fulfilled);
}

Routine Follow(std::shared_ptr<PromiseBase> promise) { co_yield promise; }

TEST(Promise, KeepsTheRoutineWaitingThatYieldsIt) {
    GameLoop game;
    const auto work = Make(State::Running);
    const auto following = RuntimeHook::StartCoroutine(Follow(work));
    game.Step();
    EXPECT_TRUE(following->IsRunning());
    // Any end will do: a cancelled promise lets the waiting routine go on as well.
    work->Cancel();
    game.Step();
    EXPECT_FALSE(following->IsRunning());
}

}  // namespace
}  // namespace Brannoc
