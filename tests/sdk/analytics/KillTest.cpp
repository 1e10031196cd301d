/*
 * Checks that no event is lost when the game's process dies in the middle of its work. Each trial
 * starts this same program again as a child that runs only the Victim test and gets its folder,
 * server, age and step through the environment. The parent owns the folder and the collector,
 * waits for the child's end, then plays the next run itself on the same files and compares what
 * arrived with the ids the child noted. Only the child sets stepsLeft, so in the parent the two
 * file calls never kill.
 */
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/files/WriteFile.h"
#include "tests/sdk/analytics/Analytics.h"

// A child process sends events and is killed at one step of its work with files. To count the steps, this
// program has its own versions of the two calls by which files appear and disappear.

namespace {

std::atomic<int> stepsLeft = -1;

// The countdown runs only from a positive number: with 3 the third call kills, with 0 or -1 none
// does. An argument is evaluated first, so a call wrapped in Step has done its work before the
// kill. SIGKILL runs no destructors and flushes no buffers.
int Step(int result = 0) {
    if (stepsLeft > 0 && --stepsLeft == 0) kill(getpid(), SIGKILL);
    return result;
}

}  // namespace

// Counts one step before the rename and one after it, so a trial can leave the file under either
// name. It uses renameat because rename would call itself here.
extern "C" int rename(const char* from, const char* to) noexcept {
    Step();
    return Step(renameat(AT_FDCWD, from, AT_FDCWD, to));
}

// The C function also deletes empty folders, which unlinkat refuses with EISDIR unless it gets
// AT_REMOVEDIR.
extern "C" int remove(const char* path) noexcept {
    const int result = unlinkat(AT_FDCWD, path, 0);
    return Step(result != 0 && errno == EISDIR ? unlinkat(AT_FDCWD, path, AT_REMOVEDIR) : result);
}

namespace Talvera {
namespace {

namespace fs = std::filesystem;

struct Conditions {
    const char* Name;
    CoppaType Age;
    bool CanWriteBoxes;
};

constexpr Conditions AllConditions[] = {{"OfAge", CoppaType::OfAge, true},
                                        {"UnderAge", CoppaType::UnderAge, true},
                                        {"BoxesUnwritable", CoppaType::OfAge, false}};

TEST(Victim, DISABLED_SendsFiveEvents) {
    const std::string folder = std::getenv("FOLDER");
    const RecordedLog log;
    const SimulatedDate date(1'700'000'000'000);
    GameRun game(folder, std::getenv("SERVER"));
    game.Start(static_cast<CoppaType>(std::atoi(std::getenv("AGE"))));
    game.WaitForRemoteSettings();  // so that every trial has the same steps
    stepsLeft = std::atoi(std::getenv("STEP"));
    std::ofstream sent(folder + "/sent");
    // std::endl flushes each id, so a later kill can't take the line back. An event whose Send
    // never returned isn't listed, and the next run isn't asked for it.
    for (int count = 0; count < 5; ++count)
        sent << game.Send() << std::endl;
    game.Deliver();
    stepsLeft = -1;
}

class Kill : public testing::TestWithParam<Conditions> {
protected:
    /// A device on which a game is killed once.
    struct Trial {
        Trial(const Conditions& conditions, int step) : When(conditions) {
            const fs::path store = Folder.Path() / "data/com.talvera.zv/Talvera.AnalyticsSdk";
            fs::create_directories(store);
            if (!When.CanWriteBoxes) WriteFile(store / "boxes", "a file in the folder's place", Flush::Later);
            if (step < 0) Collector.StaySilentOnNext();
            const std::string settings[] = {
                "FOLDER=" + Folder.Path().string(), "SERVER=" + Collector.ValidatorUrl(),
                fmt::format("AGE={}", static_cast<int>(When.Age)), fmt::format("STEP={}", step)};
            const char* environment[] = {settings[0].c_str(), settings[1].c_str(), settings[2].c_str(),
                                         settings[3].c_str(), nullptr};
            const char* arguments[] = {"victim", "--gtest_also_run_disabled_tests", "--gtest_filter=Victim.*",
                                       "--gtest_brief=1", nullptr};
            EXPECT_EQ(posix_spawn(&Child, "/proc/self/exe", nullptr, nullptr, const_cast<char**>(arguments),
                                  const_cast<char**>(environment)),
                      0);
        }

        // Waits for the child's end, so its files are at rest afterwards, and reaps it, so it can
        // be called only once per trial. A failed victim or a signal other than SIGKILL fails the
        // test.
        bool WasKilled() const {
            int status = 0;
            waitpid(Child, &status, 0);
            EXPECT_TRUE(WIFSIGNALED(status) ? WTERMSIG(status) == SIGKILL : WEXITSTATUS(status) == 0);
            return WIFSIGNALED(status);
        }

        void ExpectTheNextRunDeliversAll() const {
            const RecordedLog log;
            const SimulatedDate date(1'700'000'100'000);
            GameRun game(Folder.Path(), Collector.ValidatorUrl());
            game.Start(When.Age);
            std::set<std::string> sent{game.Send()};
            game.Deliver();
            std::ifstream lines(Folder.Path() / "sent");
            sent.insert(std::istream_iterator<std::string>(lines), {});

            // Holds the different bodies in which each event came: a box that is sent twice counts
            // once, an event packed into two boxes counts twice.
            std::map<std::string, std::set<std::string>> boxesOfEvent;
            for (const auto& box : Collector.Boxes()) {
                EXPECT_TRUE(box.IsKept);
                EXPECT_EQ(box.MasksIpAddress, When.Age == CoppaType::UnderAge);
                for (const auto& event : box.Events)
                    boxesOfEvent[event.EventUuid()].insert(box.Body);
            }
            for (const std::string& id : sent)
                EXPECT_TRUE(boxesOfEvent.contains(id));
            EXPECT_TRUE(fs::is_empty(game.StorePath("messages")));
            if (!When.CanWriteBoxes) return;
            EXPECT_TRUE(fs::is_empty(game.StorePath("boxes")));
            for (const auto& [id, boxes] : boxesOfEvent)
                EXPECT_EQ(boxes.size(), 1);
        }

        const Conditions& When;
        const TemporaryFolder Folder;
        StandIn::Collector Collector;
        pid_t Child = 0;
    };
};

TEST_P(Kill, AtAnyStepLosesNoEvent) {
    // Each trial kills one step later. If the work had 20 steps, trial 21 would run to its end and
    // leave the loop with step at 21. The final check fails if hardly any steps were counted.
    int step = 1;
    for (; !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        const Trial trial(GetParam(), step);
        if (!trial.WasKilled()) break;
        trial.ExpectTheNextRunDeliversAll();
    }
    // Two for each event that is written, and one for each that is deleted.
    EXPECT_GT(step, 5 * 2 + 6);
}

TEST_P(Kill, BeforeTheAnswerLosesNoEvent) {
    const Trial trial(GetParam(), -1);
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (trial.Collector.Boxes().empty() && std::chrono::steady_clock::now() < deadline)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    kill(trial.Child, SIGKILL);
    ASSERT_TRUE(trial.WasKilled());
    trial.ExpectTheNextRunDeliversAll();
    // Once from the killed run, and once more from the next, since the first never got an answer.
    EXPECT_EQ(trial.Collector.TimesReceived(trial.Collector.Events().front().EventUuid()), 2);
}

INSTANTIATE_TEST_SUITE_P(Conditions, Kill, testing::ValuesIn(AllConditions),
                         [](const auto& info) { return info.param.Name; });

}  // namespace
}  // namespace Talvera
