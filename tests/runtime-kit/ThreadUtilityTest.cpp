/*
 * Checks that work done on other threads hands its results back inside a frame, and that a failure
 * stays contained. Jobs run on workers, while the actions that follow from them wait for
 * GameLoop::Step, so the tests read their captured strings without a lock. Tests that need frames
 * make a GameLoop and call InitializeUtility before they hand over work. Execute needs neither, as
 * it runs jobs and action at once.
 */
#include <atomic>
#include <future>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>

#include "runtime-kit/hook/ThreadUtility.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

TEST(ThreadUtility, IntegratesOnceAllJobsAreDone) {
    GameLoop game;
    ThreadUtility::InitializeUtility();
    std::atomic<int> done = 0;
    std::string seen;
    ThreadUtility::ThreadJobs({[&] { ++done; }, [&] { ++done; }}, [&] { seen += std::to_string(done); });
    ThreadUtility::ThreadJob([] { return 5; }, [&](int output) { seen += std::to_string(output); });
    EXPECT_EQ(seen, "");
    // Which call finishes first depends on the workers, so frames go by until both have written a
    // digit: "2" from the counter that two jobs raised, "5" from the returned value.
    while (seen.size() < 2)
        game.Step();
    EXPECT_THAT(seen, testing::AnyOf("25", "52"));
}

TEST(ThreadUtility, IntegratesWithoutJobsAndWithoutAnAction) {
    GameLoop game;
    ThreadUtility::InitializeUtility();
    bool isIntegrated = false;
    ThreadUtility::Integrate(nullptr);
    ThreadUtility::ThreadJobs({}, [&] { isIntegrated = true; });
    EXPECT_FALSE(isIntegrated);
    game.Step();
    EXPECT_TRUE(isIntegrated);
    EXPECT_THAT(game.Log.Messages, testing::IsEmpty());
}

TEST(ThreadUtility, ExecutesOnTheSpotAndStopsAtAJobThatFails) {
    std::string calls;
    const auto note = [&](const char* name) { return [&calls, name] { calls += name; }; };
    ThreadUtility::Execute({note("1"), note("2")}, note("i"));
    ThreadUtility::Execute(note("3"), nullptr);
    EXPECT_EQ(calls, "12i3");
    // The exception reaches the caller and the action is skipped, so no second "i" is added.
    EXPECT_THROW(ThreadUtility::Execute([] { throw FormatException("broken"); }, note("i")), FormatException);
    EXPECT_EQ(calls, "12i3");
}

TEST(ThreadUtility, GoesOnAfterAnActionThatFails) {
    GameLoop game;
    ThreadUtility::InitializeUtility();
    std::string calls;
    ThreadUtility::Integrate([&] {
        calls += "1";
        throw FormatException("broken");
    });
    ThreadUtility::Integrate([&] { calls += "2"; });
    game.Step();
    game.Step();
    EXPECT_EQ(calls, "12");
}

// A promise takes one value, so a second message would make Write throw std::future_error.
struct AwaitedLog : LogSink {
    void Write(LogType, std::string_view message) override { Message.set_value(std::string(message)); }
    std::promise<std::string> Message;
};

TEST(ThreadUtility, LogsAJobThatFails) {
    GameLoop game;
    ThreadUtility::InitializeUtility();
    AwaitedLog log;
    LogSink* const before = Debug::SetSink(&log);
    ThreadUtility::ThreadJob([] { throw FormatException("broken"); },
                             [] { ADD_FAILURE() << "nothing follows from it"; });
    EXPECT_EQ(log.Message.get_future().get(), "Ovrin.FormatException: broken\n------------------------");
    // The sink is a local object, so the old one has to be back before it goes out of scope.
    Debug::SetSink(before);
    game.Step();
}

}  // namespace
}  // namespace Brannoc
