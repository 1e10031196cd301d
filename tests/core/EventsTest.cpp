/*
 * Checks how references, handlers and events behave when the objects behind them go away. A
 * Trackable carries a mark of its life; a Ref reads as empty and a bound handler is skipped once
 * that life has ended. Events are raised over the list as it stood at the start, so handlers may
 * add, remove or even destroy while they run. Most tests write down the calls in a string, which
 * shows their order as well as their number.
 */
#include <atomic>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "tests/kit/Allocations.h"

namespace Ovrin {
namespace {

struct Listener : Trackable {
    void Hear(const std::string& text) { Heard += text; }
    void Vanish() { EndLife(); }
    std::string Heard;
};

TEST(Ref, ReadsAsEmptyOnceTheObjectIsGone) {
    auto listener = std::make_unique<Listener>();
    const Ref<Listener> reference(listener.get());
    // A reference to the base shares the fate of the one it came from, and can be turned back into
    // the derived type while the object lives.
    const Ref<Trackable> base = reference;
    EXPECT_EQ(reference.Get(), listener.get());
    EXPECT_EQ(base.As<Listener>(), reference);

    listener.reset();
    EXPECT_FALSE(reference);
    EXPECT_EQ(base, nullptr);
    try {
        reference->Hear("x");
        FAIL();
    } catch (const NullReferenceException& failure) {
        EXPECT_STREQ(failure.what(), "A Listener that is needed is missing.");
    }
}

TEST(Ref, ReadsAsEmptyOnceTheObjectCountsAsDestroyed) {
    Listener listener;
    const Ref<Listener> before(&listener);
    // The object is still in memory here, but its life counts as ended. That empties references
    // made before and also those made afterwards.
    listener.Vanish();
    const Ref<Listener> after(&listener);
    EXPECT_EQ(before, nullptr);
    EXPECT_EQ(after, nullptr);
}

TEST(Ref, ACopyOfAnObjectIsAnotherObject) {
    auto original = std::make_unique<Listener>();
    const Ref<Listener> reference(original.get());
    // The copy must get a life of its own; if it took over the original's mark, it would read as
    // gone after the reset.
    const Listener copy(*original);
    original.reset();
    EXPECT_FALSE(reference);
    EXPECT_TRUE(Ref<const Listener>(&copy));
}

// With Hear, callable and Hear again on the list, "a" adds "a<a>a". Taking off Hear removes one
// entry, the later one, so "b" adds "b<b>". Without the callable, "c" adds just "c".
TEST(Event, CallsInOrderAndTakesOffByValue) {
    Event<const std::string&> event;
    Listener listener;
    const Handler<const std::string&> callable(
        [&](const std::string& text) { listener.Heard += "<" + text + ">"; });
    event += Bind<&Listener::Hear>(&listener);
    event += callable;
    event += Bind<&Listener::Hear>(&listener);
    event("a");
    event -= Bind<&Listener::Hear>(&listener);
    event("b");
    event -= callable;
    event("c");
    EXPECT_EQ(listener.Heard, "a<a>ab<b>c");
}

TEST(Event, SkipsHandlersWhoseObjectIsGone) {
    Event<const std::string&> event;
    auto listener = std::make_unique<Listener>();
    const auto calls = std::make_shared<int>();
    event += Bind<&Listener::Hear>(listener.get());
    event += Handler<const std::string&>(listener.get(), [calls](const std::string&) { ++*calls; });
    event("a");
    listener.reset();
    event("b");
    EXPECT_EQ(*calls, 1);
    EXPECT_EQ(event.Count(), 0u);

    // Adding handlers must also clear out the dead ones. The count of 1 shows that the lambda,
    // which held the other share of the counter, has been destroyed.
    Listener others[4];
    for (Listener& other : others)
        event += Bind<&Listener::Hear>(&other);
    EXPECT_EQ(calls.use_count(), 1) << "handlers that nobody takes off would pile up";
}

TEST(Event, HoldsAnObjectThatLivesByItsHandler) {
    Event<const std::string&> event;
    auto listener = std::make_shared<Listener>();
    const std::weak_ptr<Listener> watched = listener;
    // The exchange empties the local pointer, which leaves the event as the only owner.
    event += BindAndHold<&Listener::Hear>(std::exchange(listener, nullptr));
    event("a");
    ASSERT_FALSE(watched.expired());
    EXPECT_EQ(watched.lock()->Heard, "a");
    // A plain Bind equals the holding handler, so either form can take it off. The locked pointer
    // keeps the object until the end of this statement, and then it goes.
    event -= Bind<&Listener::Hear>(watched.lock().get());
    EXPECT_TRUE(watched.expired());
}

// The first handler takes off the second and adds a "4" while the event is raised, yet that round
// still gives "123". The next round runs over 1, 3 and the added 4; the "4" that it adds in turn
// has to wait.
TEST(Event, RaisesTheListAsItStood) {
    Event<> event;
    std::string calls;
    Handler<> second([&] { calls += "2"; });
    event += [&] {
        calls += "1";
        event -= second;
        event += [&] { calls += "4"; };
    };
    event += second;
    event += [&] { calls += "3"; };
    event();
    EXPECT_EQ(calls, "123");
    calls.clear();
    event();
    EXPECT_EQ(calls, "134");
}

// The first handler destroys the event, and the second must still be called. The raise therefore
// can't lean on the event's own memory once it has begun.
TEST(Event, MayGoWhileItIsRaised) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    *event += [&] { event.reset(); };
    *event += [&] { ++calls; };
    (*event)();
    EXPECT_EQ(calls, 1);
}

TEST(Event, LetsHandlersComeAndGoOnAnyThread) {
    constexpr int rounds = 2'000;
    Event<> event;
    std::atomic<int> calls = 0;
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] {
            for (int round = 0; round < rounds; ++round) {
                const Handler<> own([&] { ++calls; });
                event += own;
                event();
                event -= own;
            }
        });
    }
    for (std::thread& thread : threads)
        thread.join();
    // Each thread's raise reaches at least its own handler, which makes 4 * 2000 = 8000 calls.
    // Raises by other threads may add to that, so there is no exact number.
    EXPECT_GE(calls, 4 * rounds);
    EXPECT_EQ(event.Count(), 0u);
}

TEST(Event, TakesManyHandlersWithoutCopyingThemEachTime) {
    Event<const std::string&> event;
    std::vector<Listener> listeners(1000);
    const std::size_t before = AllocationCount();
    for (Listener& listener : listeners)
        event += Bind<&Listener::Hear>(&listener);
    // The margin of 100 is for the growth of the list. Copying the list at each addition would
    // cost about a thousand allocations more.
    EXPECT_LT(AllocationCount() - before, listeners.size() + 100);  // each listener gets a mark of its life
    event("a");
    EXPECT_EQ(listeners.back().Heard, "a");
}

TEST(Event, AHandlerMayTakeOthersWithItWhenItGoes) {
    // Its destructor calls back into the event that is just destroying the handler. The event must
    // bear this both in Clear and in its own destructor.
    struct Leaver {
        ~Leaver() { Left -= Other; }
        Event<>& Left;
        Handler<> Other;
    };
    Event<> event;
    const Handler<> other([] {});
    event += other;
    event += [leaver = std::make_shared<Leaver>(event, other)] {};
    event.Clear();
    EXPECT_EQ(event.Count(), 0u);
    event += [leaver = std::make_shared<Leaver>(event, other)] {};  // goes with the event
}

TEST(Handler, OfAnObjectThatIsGoneIsNotThatOfTheNextAtItsAddress) {
    std::optional<Listener> listener(std::in_place);
    const Handler<const std::string&> former = Bind<&Listener::Hear>(&*listener);
    // The optional builds the new listener in the same storage, so both have the same address.
    // Comparing addresses alone would take the handlers for equal.
    listener.emplace();
    const Handler<const std::string&> latter = Bind<&Listener::Hear>(&*listener);
    EXPECT_FALSE(former == latter);
}

TEST(Handler, NamesItself) {
    Listener listener;
    const Handler<const std::string&> handler = Bind<&Listener::Hear>(&listener);
    EXPECT_TRUE(handler.Name().ends_with("Listener.Hear")) << handler.Name();
}

}  // namespace
}  // namespace Ovrin
