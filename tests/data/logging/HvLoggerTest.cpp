/*
 * Checks what HvLogger and CoroutineUtil pass on to a reporter and to the engine's log.
 * RecordedReports lists messages, device keys and errors in the order they arrive, with errors
 * marked by an exclamation mark. GameLoop supplies the main thread's steps, which matter because
 * errors logged on another thread are completed there.
 */
#include <gmock/gmock.h>
#include <thread>

#include "data/logging/CoroutineUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/application/SystemInfo.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(HvLogger, ReportsErrorsFromTheMainThreadWithTheDevice) {
    GameLoop game;
    game.Step();  // reports what other tests left behind
    RecordedReports reports;
    const std::string keys[] = {"graphics_memory_size=0", "system_memory_size=0", "time_since_startup=0.02",
                                "internet_type=NotReachable"};
    HvLogger::LogError("lost");
    EXPECT_THAT(reports.Take(), ElementsAre("lost", keys[0], keys[1], keys[2], keys[3], "!lost"));

    // Off the main thread, LogError records only its message; the keys and the error wait for the
    // next step. LogException reports at once but without the keys. Joining first makes sure both
    // calls are done before Take.
    std::thread([&] {
        HvLogger::LogError("late");
        HvLogger::LogException("at once", std::make_exception_ptr(FormatException("broken")));
    }).join();
    EXPECT_THAT(reports.Take(), ElementsAre("late", "at once", "!at once"));
    game.Step();
    // The time is 0.04 and not 0.02, so the keys are read during the step and not when the error
    // was logged.
    EXPECT_THAT(reports.Take(), ElementsAre(keys[0], keys[1], "time_since_startup=0.04", keys[3], "!late"));

    HvLogger::Log("nothing");
    HvLogger::LogHvTrace("line");
    EXPECT_THAT(reports.Take(), ElementsAre("line"));
}

TEST(HvLogger, ReportsEachFailureOfAnAggregate) {
    GameLoop game;
    RecordedReports reports;
    HvLogger::LogException(AggregateException(
        {std::make_exception_ptr(FormatException("first")), std::make_exception_ptr(IOException("second"))}));
    const auto entries = reports.Take();
    // Each failure brings four device keys and then the error, so two make ten entries, with the
    // errors at 4 and 9.
    EXPECT_EQ(entries.size(), 10u);
    EXPECT_EQ(entries[4], "!first");
    EXPECT_EQ(entries[9], "!second");
}

TEST(HvLogger, ShowsTheCauseInTheEnginesLogWithoutAReporter) {
    GameLoop game;
    HvLogger::LogException("lost", std::make_exception_ptr(FormatException("broken")));
    EXPECT_THAT(game.Log.Messages, ElementsAre("lost", AllOf(HasSubstr("lost"), HasSubstr("broken"))));
}

TEST(CoroutineUtil, EndsARoutineThatFails) {
    GameLoop game;
    RecordedReports reports;
    int steps = 0;
    // The counter comes in as a parameter because a coroutine keeps its parameters in its own
    // frame, whereas a capture would stay in the lambda object.
    const auto fail = [](int* steps) -> Routine {
        ++*steps;
        co_yield 0.5f;
        ++*steps;
        throw FormatException("broken");
    };
    Routine routine = CoroutineUtil::RunThrowingIterator(fail(&steps));
    EXPECT_TRUE(routine.MoveNext());
    EXPECT_EQ(routine.Current().As<float>(), 0.5f);
    EXPECT_THAT(reports.Take(), IsEmpty());
    // The exception does not leave MoveNext: the routine just ends and the error is reported.
    // Moving on again runs nothing more, so steps stays at 2.
    EXPECT_FALSE(routine.MoveNext());
    EXPECT_EQ(reports.Take().back(), "!broken");
    EXPECT_FALSE(routine.MoveNext());
    EXPECT_EQ(steps, 2);
}

}  // namespace
}  // namespace Havrel
