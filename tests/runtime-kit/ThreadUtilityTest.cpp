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
    while (seen.size() < 2)
        game.Step();
    EXPECT_THAT(seen, testing::AnyOf("25", "52"));
}

struct AwaitedLog : LogSink {
    void Write(LogType, std::string_view message) override { Message.set_value(std::string(message)); }
    std::promise<std::string> Message;
};

TEST(ThreadUtility, LogsAJobThatFails) {
    AwaitedLog log;
    LogSink* const before = Debug::SetSink(&log);
    ThreadUtility::ThreadJob([] { throw FormatException("broken"); });
    EXPECT_EQ(log.Message.get_future().get(), "Ovrin.FormatException: broken\n------------------------");
    Debug::SetSink(before);
}

}  // namespace
}  // namespace Brannoc
