/*
 * Checks how a RoutineStack drives routines, which are coroutines that yield a step at a time. A
 * yielded routine is run to its end before the outer one goes on, and a yielded operation holds
 * the stack until it is done. The other tests cover how routines end: with their object, by a
 * failure, or because the stack is dropped midway.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <vector>

#include "core/routines/RoutineStack.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;

// Opens Complete to the tests, which end the operation by hand.
class Load : public AsyncOperation {
public:
    using AsyncOperation::Complete;
};

Routine Numbers(float first, float last) {
    for (float number = first; number <= last; ++number)
        co_yield number;
}

Routine Nested() {
    co_yield Numbers(1, 2);
    co_yield Numbers(1, 0);  // ends without a step
    co_yield 3.0f;
}

/// What each advance shows; -1 stands for nothing.
std::vector<float> Advance(RoutineStack& stack) {
    std::vector<float> seen;
    while (stack.MoveNext()) {
        const float* number = stack.Current().GetIf<float>();
        seen.push_back(number ? *number : -1);
    }
    return seen;
}

// There is no -1 among the steps, so neither entering nor leaving a nested routine costs an
// advance, not even for the one that yields nothing.
TEST(RoutineStack, RunsNestedRoutinesWithoutExtraFrames) {
    RoutineStack stack(Nested());
    EXPECT_THAT(Advance(stack), ElementsAre(1, 2, 3));
    EXPECT_FALSE(stack.MoveNext());
}

Routine AwaitLoad(std::shared_ptr<Load> load) {
    co_yield load;
    co_yield 5.0f;
}

TEST(RoutineStack, WaitsForOperationsThatAreNotDone) {
    const auto load = std::make_shared<Load>();
    RoutineStack stack(AwaitLoad(load));
    // Until the load is done, an advance succeeds but shows nothing, so the caller just tries
    // again in its next frame.
    for (int frame = 0; frame < 2; ++frame) {
        EXPECT_TRUE(stack.MoveNext());
        EXPECT_TRUE(stack.Current().IsEmpty());
    }
    load->Complete();
    EXPECT_THAT(Advance(stack), ElementsAre(5));

    // An operation that is already done must not cost an empty step: 5 comes first.
    RoutineStack again(AwaitLoad(load));
    EXPECT_THAT(Advance(again), ElementsAre(5));
}

class Panel : public Trackable {
public:
    Routine Fade(int frames) {
        // The count is a member, so going on after the panel is gone would touch freed memory.
        for (_left = frames; _left > 0; --_left)
            co_yield NextFrame;
    }

private:
    int _left = 0;
};

Routine CloseAfter(Routine fading) {
    co_yield fading;
    co_yield 1.0f;
}

// Of Fade's three frames just one is run. Once the panel is gone, the stack treats Fade as ended
// and goes on with the outer routine, which shows its 1.
TEST(Routine, OfAnObjectEndsWithIt) {
    auto panel = std::make_unique<Panel>();
    RoutineStack stack(CloseAfter(panel->Fade(3)));
    EXPECT_TRUE(stack.MoveNext());
    panel.reset();
    EXPECT_THAT(Advance(stack), ElementsAre(1));
}

Routine FailAfterAFrame() {
    co_yield NextFrame;
    throw InvalidOperationException("out of order");
}

Routine YieldFailure() {
    co_yield FailAfterAFrame();
    co_yield 1.0f;
}

TEST(Routine, ShowsNothingOnceItHasEnded) {
    Routine numbers = Numbers(1, 1);
    EXPECT_TRUE(numbers.MoveNext());
    EXPECT_FALSE(numbers.MoveNext());
    EXPECT_TRUE(numbers.Current().IsEmpty());
}

TEST(Routine, StaysEndedAfterAFailure) {
    Routine routine = FailAfterAFrame();
    EXPECT_TRUE(routine.MoveNext());
    EXPECT_THROW(routine.MoveNext(), InvalidOperationException);
    // The failure is thrown once; after that the routine simply counts as ended.
    EXPECT_FALSE(routine.MoveNext());

    // A failure in the nested routine ends the outer one as well, so its 1 is never shown.
    RoutineStack stack(YieldFailure());
    EXPECT_TRUE(stack.MoveNext());
    EXPECT_THROW(stack.MoveNext(), InvalidOperationException);
    EXPECT_FALSE(stack.MoveNext());
}

struct Guard {
    ~Guard() { Log += Name; }
    std::string Name;
    std::string& Log;
};

Routine HoldInner(std::string* log) {
    const Guard guard{"inner ", *log};
    co_yield NextFrame;
}

Routine HoldOuter(std::string* log) {
    const Guard guard{"outer ", *log};
    co_yield HoldInner(log);
}

// The guards log their names when they are destroyed. The inner routine may use what the outer one
// holds, so it must go first, both when a stack is assigned over and when it leaves its scope.
TEST(RoutineStack, DroppedMidwayEndsTheNestedRoutineFirst) {
    std::string log;
    {
        RoutineStack stack(HoldOuter(&log));
        EXPECT_TRUE(stack.MoveNext());
        stack = RoutineStack(HoldOuter(&log));
        EXPECT_EQ(log, "inner outer ");
        EXPECT_TRUE(stack.MoveNext());
    }
    EXPECT_EQ(log, "inner outer inner outer ");
}

struct View : Trackable {};
struct HomeView : View {};

TEST(Yielded, TellsTypesApart) {
    HomeView home;
    View* const view = &home;
    // The object is handed over as a View but found as the HomeView that it really is. Asking for
    // a type that doesn't fit gives nullopt, not an error.
    const Yielded object = Yielded::Object(view);
    EXPECT_EQ(object.As<Ref<HomeView>>(), Ref<HomeView>(&home));
    EXPECT_EQ(object.As<std::string>(), std::nullopt);
    EXPECT_EQ(Yielded("broken").As<std::string>(), "broken");
    EXPECT_EQ(Yielded("broken").As<Ref<View>>(), std::nullopt);
    EXPECT_EQ(Yielded::Object(7).As<int>(), 7);
    // A null pointer counts as nothing yielded.
    EXPECT_TRUE(Yielded::Object(std::shared_ptr<View>()).IsEmpty());
}

}  // namespace
}  // namespace Ovrin
