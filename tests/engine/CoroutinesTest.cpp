/*
 * Checks when coroutines continue within a frame, what they may wait for and how they end. The
 * Host writes a letter for each of its updates into Frame and the routines add their marks between
 * them, so a text such as "U)L" shows the order of events. Run steps the loop and joins these
 * texts, one for each frame. Other tests look at the completion task of a routine after it
 * finished, failed, was stopped or lost its component.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <optional>
#include <string>

#include "core/tasks/AsyncOperationAwaiter.h"
#include "engine/loop/Coroutine.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/scenes/SceneManager.h"
#include "tests/kit/Allocations.h"
#include "tests/kit/RecordedLog.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;

class Host : public Component {
public:
    void OnUpdate() override { Frame += "U"; }
    void OnLateUpdate() override { Frame += "L"; }

    // Uses the host it was called on each time it continues, even if another host runs it, so it
    // has to be stopped when that first host goes.
    Routine CountFrames() {
        for (;; Frame += ".")
            co_yield NextFrame;
    }

    std::string Frame;
};

class Coroutines : public testing::Test {
protected:
    /// What each of the next frames shows.
    std::string Run(int frames, double seconds = 0.1) {
        std::string all;
        for (; frames > 0; --frames) {
            // Also drops what was written before the step. A routine runs up to its first yield as
            // soon as it is started, so its "(" or "1" is missing from the results.
            TheHost->Frame.clear();
            Loop.Step(seconds);
            all += TheHost->Frame + " ";
        }
        return all;
    }

    FrameLoop Loop;
    Host* const TheHost = GameObject::Create("host")->AddComponent<Host>();
};

// Makes Complete public so that a test can decide when the operation ends.
class Load : public AsyncOperation {
public:
    using AsyncOperation::Complete;
};

Routine Count(Host* host) {
    host->Frame += "1";
    co_yield NextFrame;
    host->Frame += "2";
}

Routine Wait(Host* host, Yielded wait) {
    host->Frame += "(";
    co_yield wait;
    host->Frame += ")";
}

TEST_F(Coroutines, HonourWhatTheyYield) {
    const auto finished = std::make_shared<Load>();
    finished->Complete();
    // Frames holds what four steps of 0.1 seconds show. The yielded routine writes its 2 in the
    // first frame and its waiter goes on in that same frame. A finished operation doesn't wait at
    // all, so its ")" was written at the start and cleared.
    const struct {
        const char* Name;
        Yielded Wait;
        const char* Frames;
    } cases[] = {
        {"nothing", NextFrame, "U)L UL UL UL "},
        {"a number", 1.0f, "U)L UL UL UL "},
        {"a text", "text", "U)L UL UL UL "},
        {"an object", Yielded::Object(7), "U)L UL UL UL "},
        {"a routine", Count(TheHost), "U2)L UL UL UL "},
        {"a finished operation", finished, "UL UL UL UL "},
        {"game time", WaitForSeconds(0.3f), "UL UL UL UL "},
        {"real time", WaitForRealSeconds(0.3f), "UL UL U)L UL "},
        {"the end of the frame", WaitForEndOfFrame, "UL) UL UL UL "},
        {"a fixed step", WaitForFixedStep, "UL UL UL UL "},
    };
    // Game time stands still, so WaitForSeconds and the fixed step don't end in these frames,
    // while 0.3 real seconds are over in the third.
    Time::SetScale(0);
    for (const auto& [name, wait, frames] : cases) {
        TheHost->StartCoroutine(Wait(TheHost, wait));
        EXPECT_EQ(Run(4), frames) << name;
    }
    Time::SetScale(0.5f);
    // The two routines left over end now. The fixed step comes before the update of the first
    // frame; at half speed each frame brings 0.05 seconds, so the wait of 0.3 ends in the sixth.
    EXPECT_EQ(Run(6), ")UL UL UL UL UL U)L ");
}

Routine StartAnother(Host* host, Yielded wait) {
    co_yield wait;
    host->StartCoroutine(Wait(host, wait));
}

class Starting : public Component {
public:
    Host* Other = nullptr;

private:
    void OnUpdate() override {
        // Clears Other before the start, so that later updates don't start another routine.
        if (Host* const other = std::exchange(Other, nullptr)) other->StartCoroutine(Count(other));
    }
};

// A routine started in the middle of a frame runs to its first yield at once but must not go on in
// the same frame, even when the phase it waits for is the one that is running.
TEST_F(Coroutines, TakeOneStepInTheFrameThatBeginsThem) {
    for (const auto& [wait, frames] : {std::pair<Yielded, const char*>{NextFrame, "U(L U)L "},
                                       {WaitForEndOfFrame, "UL( UL) "},
                                       {WaitForFixedStep, "(UL )UL "}}) {
        TheHost->StartCoroutine(StartAnother(TheHost, wait));
        // Frames of 0.02 seconds bring one fixed step each, as the third text shows.
        EXPECT_EQ(Run(2, 0.02), frames);
    }
    TheHost->GetGameObject()->AddComponent<Starting>()->Other = TheHost;
    EXPECT_EQ(Run(2), "U1L U2L ");
}

TEST_F(Coroutines, WaitForOthersThatRunBesideThem) {
    const auto load = std::make_shared<Load>();
    TheHost->StartCoroutine(Wait(TheHost, load));
    const auto counting = TheHost->StartCoroutine(Count(TheHost));
    // Waits for a routine that runs on its own. Its ")" comes in the same frame as the 2 that ends
    // the other one.
    TheHost->StartCoroutine(Wait(TheHost, counting));
    EXPECT_EQ(Run(2), "U2)L UL ");
    EXPECT_FALSE(counting->IsRunning());
    load->Complete();
    EXPECT_EQ(Run(1), "U)L ");
}

Routine Fail() {
    co_yield NextFrame;
    throw FormatException("bad");
}

TEST_F(Coroutines, TellHowTheyEnded) {
    const RecordedLog log;
    const auto ended = TheHost->StartCoroutine(Count(TheHost));
    const auto failed = TheHost->StartCoroutine(Fail());
    const auto stopped = TheHost->StartCoroutine(Count(TheHost));
    const Task<> failure = failed->Completion();
    const Task<> stop = stopped->Completion();
    TheHost->StopCoroutine(stopped);
    // Stopping cancels the task at once, without a step, whereas the failure needs the next frame
    // to come about.
    EXPECT_TRUE(stop.IsCanceled());
    EXPECT_FALSE(failure.IsCompleted());
    Loop.Step(0);
    EXPECT_THROW(failure.Wait(), FormatException);
    EXPECT_EQ(ended->Completion().Status(), TaskStatus::RanToCompletion);
    EXPECT_THAT(log.Messages, ElementsAre("Ovrin.FormatException: bad"));
    // An empty routine gives no handle.
    EXPECT_FALSE(TheHost->StartCoroutine({}));
}

TEST_F(Coroutines, OfAnotherObjectAreStoppedWhenItGoes) {
    auto* const guest = GameObject::Create("guest")->AddComponent<Host>();
    // The routine belongs to guest but runs on TheHost, so it has to end with guest although its
    // runner lives on.
    const auto counting = TheHost->StartCoroutine(guest->CountFrames());
    DestroyImmediate(guest);
    Loop.Step(0);
    EXPECT_TRUE(counting->Completion().IsCanceled());
}

// The handle exists only once StartCoroutine has returned, too late to pass it to the routine, so
// both share this box. The routine reads it after its first yield, when it has been filled.
struct StopSelf {
    std::shared_ptr<Coroutine> Handle;
};

Routine StopFromWithin(Host* host, std::shared_ptr<StopSelf> self) {
    co_yield NextFrame;
    // Doesn't cut the routine off here. It runs on to its next yield, so a is written, b is not,
    // and the task is cancelled only then.
    host->StopCoroutine(self->Handle);
    host->Frame += "a";
    EXPECT_FALSE(self->Handle->Completion().IsCompleted());
    co_yield NextFrame;
    host->Frame += "b";
}

TEST_F(Coroutines, MayStopThemselves) {
    const auto self = std::make_shared<StopSelf>();
    self->Handle = TheHost->StartCoroutine(StopFromWithin(TheHost, self));
    EXPECT_EQ(Run(2), "UaL UL ");
    EXPECT_TRUE(self->Handle->Completion().IsCanceled());
    // The handle and the routine hold each other through the box until the stopped routine lets go
    // of its parameters.
    EXPECT_EQ(self.use_count(), 1) << "what the routine held is gone";
}

Routine DestroyHost(Host* host) {
    co_yield NextFrame;
    DestroyImmediate(host->GetGameObject());
    host->Frame += "a";
    co_yield NextFrame;
    ADD_FAILURE();
}

TEST_F(Coroutines, EndWithTheirComponent) {
    const auto destroying = TheHost->StartCoroutine(DestroyHost(TheHost));
    const auto other = TheHost->StartCoroutine(Count(TheHost));
    Loop.Step(0);
    EXPECT_TRUE(destroying->Completion().IsCanceled());
    EXPECT_TRUE(other->Completion().IsCanceled());
    // A routine still waiting for its turn would go on in this step and reach ADD_FAILURE.
    Loop.Step(0);
}

TEST_F(Coroutines, EndWhenTheirComponentIsNoLongerActive) {
    const RecordedLog log;
    const auto coroutine = TheHost->StartCoroutine(Count(TheHost));
    TheHost->GetGameObject()->SetActive(false);
    EXPECT_TRUE(coroutine->Completion().IsCanceled());
    EXPECT_FALSE(TheHost->StartCoroutine(Count(TheHost)));
    EXPECT_EQ(log.Messages.size(), 1u);
}

Routine RunForever() {
    while (true)
        co_yield NextFrame;
}
Routine Nest() { co_yield RunForever(); }

TEST_F(Coroutines, AdvanceWithoutAllocating) {
    for (int i = 0; i < 1000; ++i)
        TheHost->StartCoroutine(Nest());
    // Takes the first resumption out of the measurement, so only a later frame is counted. Each of
    // the 1000 coroutines has a nested one, which must not allocate either.
    Loop.Step(0.1);
    const std::size_t before = AllocationCount();
    Loop.Step(0.1);
    EXPECT_EQ(AllocationCount(), before);
}

struct Popup : Component {
    TaskCompletionSource<> Closed;
};

// The last parameter is only held: it keeps a source alive until this routine ends, and letting it
// go cancels whoever awaits that source.
Task<> NoteClosing(Task<> closed, std::string* notes, TaskCompletionSource<> /*whatNobodyElseEnds*/ = {}) {
    try {
        co_await closed;
    } catch (const OperationCanceledException&) {
        *notes += "gone ";
    }
}

Task<> NoteLoading(std::string* notes) {
    const auto load = SceneManager::LoadScene("hub");
    try {
        co_await load;
    } catch (const OperationCanceledException&) {
        *notes += "never loaded ";
    }
}

TEST(FrameLoop, LeavesNobodyWaiting) {
    // Declared outside the block because the waiting routines write to it while the loop is being
    // destroyed.
    std::string notes;
    {
        const FrameLoop loop;
        SceneManager::Register("hub", [] {});
        const Task<> loading = NoteLoading(&notes);
        auto* const popup = GameObject::Create("popup")->AddComponent<Popup>();
        auto* const lasting = GameObject::Create("lasting")->AddComponent<Popup>();
        lasting->GetGameObject()->SurviveSceneLoads();
        const Task<> third = NoteClosing(lasting->Closed.Task(), &notes);
        std::optional<TaskCompletionSource<>> next(std::in_place);
        const Task<> second = NoteClosing(next->Task(), &notes);
        // Holds a copy of next, which is the only one left after the reset. When the popup goes,
        // this routine ends and drops the copy, and only that wakes the second one. No frame is
        // stepped, so the load is still open when the loop ends.
        const Task<> first = NoteClosing(popup->Closed.Task(), &notes, *next);
        next.reset();
    }
    EXPECT_EQ(notes, "never loaded gone gone gone ");
}

}  // namespace
}  // namespace Ostrel
