/*
 * Pins down how HookEvent behaves when its handlers change it, fail or disappear while it is in
 * use. Scene records each handler as a digit, so a string such as 132 shows both who was called
 * and in which order. A test puts an action into Meanwhile, the first handler runs it in the
 * middle of an invocation, and a second Invoke shows what became of the change.
 */
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>

#include "runtime-kit/hook/HookEvent.h"
#include "tests/kit/Allocations.h"

namespace Brannoc {
namespace {

/// An event with two handlers, of which the first does what a test asks for while the event is being invoked.
struct Scene {
    Scene() {
        Event += [this] {
            Calls += "1";
            // The action is taken out before it runs, so it happens once. Otherwise an action that
            // invokes the event would call itself without end, and the second Invoke would repeat
            // the change.
            if (const auto meanwhile = std::exchange(Meanwhile, nullptr)) meanwhile(*this);
        };
        Event += Second;
    }

    std::string Invoke() {
        Calls.clear();
        Event.Invoke();
        return Calls;
    }

    HookEvent<> Event;
    std::string Calls;
    std::function<void(Scene&)> Meanwhile;
    const Handler<> Second{[this] { Calls += "2"; }};
    const Handler<> Third{[this] { Calls += "3"; }};
};

TEST(HookEvent, AppliesChangesOnceTheInvocationHasEnded) {
    // During is recorded by the invocation that makes the change, After by the next one. In the
    // nested case the outer 1 is followed by the inner 12 and the outer 2, giving 1122, and the
    // third handler still waits for the outer call to end.
    const struct {
        const char* What;
        std::function<void(Scene&)> Meanwhile;
        const char* During;
        const char* After;
    } cases[] = {
        {"added", [](Scene& s) { s.Event += s.Third; }, "12", "123"},
        {"removed", [](Scene& s) { s.Event -= s.Second; }, "12", "1"},
        {"added, then removed", [](Scene& s) { s.Event += s.Third, s.Event -= s.Third; }, "12", "12"},
        {"removed, then added",
         [](Scene& s) { s.Event += s.Third, s.Event -= s.Second, s.Event += s.Second; }, "12", "132"},
        {"cleared, then added", [](Scene& s) { s.Event.Clear(), s.Event += s.Third; }, "12", "3"},
        {"invoked from inside", [](Scene& s) { s.Event += s.Third, s.Event.Invoke(); }, "1122", "123"},
    };
    for (const auto& [what, meanwhile, during, after] : cases) {
        SCOPED_TRACE(what);
        Scene scene;
        scene.Meanwhile = meanwhile;
        EXPECT_EQ(scene.Invoke(), during);
        EXPECT_EQ(scene.Invoke(), after);
    }
}

TEST(HookEvent, AppliesChangesAlsoAfterAFailure) {
    Scene scene;
    scene.Meanwhile = [](Scene& s) {
        s.Event += s.Third;
        throw std::runtime_error("broken");
    };
    EXPECT_THROW(scene.Invoke(), std::runtime_error);
    // The exception keeps the second handler from running, but the addition made before it still
    // takes effect, as the next call shows.
    EXPECT_EQ(scene.Calls, "1");
    EXPECT_EQ(scene.Invoke(), "123");
    scene.Event -= scene.Second;
    EXPECT_EQ(scene.Invoke(), "13");
}

TEST(HookEvent, TakesOffOnlyTheFirstOfEqualHandlers) {
    Scene scene;
    scene.Event += scene.Third;
    scene.Event += scene.Second;
    // The order is 1, 2, 3, 2 at this point, and losing the first 2 leaves 132.
    scene.Event -= scene.Second;
    EXPECT_EQ(scene.Invoke(), "132");
}

struct Listener : Trackable {
    void Hear(const bool&) { ++Heard; }
    int Heard = 0;
};

TEST(HookEvent, ForgetsHandlersWhoseObjectIsGone) {
    HookEvent<bool> event;
    Listener listener;
    event += Bind<&Listener::Hear>(&listener);
    // The use count shows how many handlers still exist, since each one captures a copy. A bound
    // far below 1000 means that dead handlers are let go and do not pile up.
    const auto held = std::make_shared<int>(0);
    for (int i = 0; i < 1000; ++i) {
        Listener passing;
        event += Handler<bool>(&passing, [held](bool) { ++*held; });
    }
    event.Invoke(true);
    EXPECT_EQ(listener.Heard, 1);
    EXPECT_EQ(*held, 0);
    EXPECT_LT(held.use_count(), 10);
    EXPECT_EQ(event.RegisteredActionsCount(), 1u);
    EXPECT_TRUE(event.PrintRegisteredActions().ends_with("Listener.Hear\n"))
        << event.PrintRegisteredActions();
}

/// Takes its own handler off as it goes, as owners of other handlers do.
struct Leaver {
    ~Leaver() { Event -= Other; }
    HookEvent<>& Event;
    Handler<> Other;
};

TEST(HookEvent, AHandlerMayTakeOthersWithItWhenItGoes) {
    Scene scene;
    Handler<> owner([leaver = std::make_shared<Leaver>(scene.Event, scene.Second)] {});
    scene.Event += owner;
    // The event and this temporary hold the last copies, so the removal also destroys the Leaver,
    // whose destructor takes the second handler off the same event.
    scene.Event -= std::exchange(owner, nullptr);
    EXPECT_EQ(scene.Invoke(), "1");
    scene.Event += [leaver = std::make_shared<Leaver>(scene.Event, scene.Second)] {};  // goes with the event
}

TEST(HookEvent, MayBeInvokedByWhatGoesWithAHandler) {
    Scene scene;
    // A shared_ptr runs its deleter even for a null pointer, so the event is invoked when the last
    // copy goes. Clear must have emptied the list by then, or digits would be recorded.
    std::shared_ptr<void> invoker(nullptr, [&](void*) { scene.Event.Invoke(); });
    scene.Event += [invoker = std::move(invoker)] {};
    scene.Event.Clear();
    EXPECT_EQ(scene.Calls, "");
}

TEST(HookEvent, InvokingAllocatesNothing) {
    HookEvent<bool> event;
    Listener listener;
    for (int i = 0; i < 200; ++i)
        event += Bind<&Listener::Hear>(&listener);
    // The count is taken after the handlers were added, so it covers the invocation alone.
    const std::size_t before = AllocationCount();
    event.Invoke(true);
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_EQ(listener.Heard, 200);
}

}  // namespace
}  // namespace Brannoc
