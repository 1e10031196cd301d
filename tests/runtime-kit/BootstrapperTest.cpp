/*
 * Tests whole boot graphs: the order in which steps start, the limit on concurrent steps,
 * failures, refused graphs, reports and the profiler. Steps are declared on a builder with what
 * they depend on and what they fulfill; Build checks the graph and returns the bootstrapper, and
 * Run or RunAsync starts it. The work and the handlers write into one string, Events, so that a
 * single comparison covers both what ran and in which order it was told. Where time must pass, a
 * test holds a step open with a completion source and ends it by hand.
 */
#include <cstdio>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sstream>
#include <string>
#include <thread>

#include "runtime-kit/boot/BootstrapProfiler.h"
#include "runtime-kit/boot/BootstrapperBuilder.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

// What steps wait for and fulfill. The names also appear in the messages about refused graphs.
enum class Ready { Language, Social, Session, Databases, Home };
using enum Ready;

/// Runs a graph and notes what happens.
class Boot : public testing::Test {
protected:
    /// A step's work that only notes its name.
    auto Note(const char* name) {
        return [this, name] { Events += name + std::string(" "); };
    }
    /// Work that lasts until the test ends it.
    auto Wait(const TaskCompletionSource<>& source) {
        // The source is captured as a copy that shares its task with the test's own, so the test
        // can end the work from outside.
        return [source] { return source.Task(); };
    }

    // The default limit is far above the number of steps in these graphs, so it holds nothing
    // back. The handlers are added before the test can add its own.
    std::shared_ptr<Bootstrapper> Build(int maxConcurrentSteps = 100) {
        const auto bootstrapper = Steps.Build(maxConcurrentSteps);
        bootstrapper->OnStepCompleted += [this](BootStep& step) { Events += "+" + step.Name() + " "; };
        bootstrapper->OnFaulted += [this](BootStep& step, const std::exception_ptr& exception) {
            Events += "!" + step.Name() + "(" + MessageOf(exception) + ") ";
        };
        bootstrapper->OnCompleted += [this] { Events += "done"; };
        return bootstrapper;
    }

    GameLoop Game;
    Bootstrapper::Builder<Ready> Steps;
    std::string Events;
};

/// A report without its header and times.
std::string StepsIn(const std::string& report) {
    std::istringstream lines(report);
    std::string line;
    // Drops the header, so a text without one needs an empty line put before it.
    std::getline(lines, line);
    std::string steps;
    // Cuts each line at its second comma: "a, SubStep, 1, 4, 3" becomes "a, SubStep". The times
    // differ from run to run and cannot be compared.
    while (std::getline(lines, line))
        steps += line.substr(0, line.find(',', line.find(',') + 1)) + '\n';
    return steps;
}

// A fulfilled condition starts those who wait for it before the step that fulfilled it is told as
// completed. So "language" sets off Login within Texts, "session" sets off Databases, and that
// sets off Home, whose end is noted before "+Databases". The children of groups, such as Session,
// fulfill conditions but have no completion event of their own here.
TEST_F(Boot, StartsEachStepOnceAllThatItWaitsForIsThere) {
    Steps.Add("Home", Note("home")).DependsOn(Databases, Session).Fulfills(Home);
    Steps.Add("Databases", Note("databases")).DependsOn(Session).Fulfills(Databases);
    Steps.Add("Social", Note("social"), 5).Fulfills(Social);
    Steps.Add("Tips", Note("tips"));
    const auto login = Steps.Sequential("Login").DependsOn(Social, Language);
    login.Add("Session", Note("session")).Fulfills(Session);
    login.Add("Notify", Note("notify"));
    Steps.Parallel("Texts")
        .ChainAdd("Fonts", Note("fonts"))
        .Add("Language", Note("language"))
        .Fulfills(Language);

    const auto boot = Build();
    EXPECT_TRUE(boot->RunAsync().IsCompleted()) << "no step takes time";
    EXPECT_EQ(Events,
              "social +Social tips +Tips fonts language session databases home +Home +Databases "
              "notify +Login +Texts done");
    EXPECT_EQ(boot->Progress(), 1);
    EXPECT_TRUE(
        boot->PrintReport().starts_with("Step Name, Step Type, Start Time (ms), End Time (ms), Duration "
                                        "(ms)\nDatabases, DelegateBootStep, "));
    // The rows are sorted by name and not by time: Login.Notify stands before Login.Session, which
    // ran first. A child carries the name of its group in front.
    EXPECT_EQ(StepsIn(boot->PrintReport()),
              "Databases, DelegateBootStep\nHome, DelegateBootStep\nLogin, SequentialStep\n"
              "Login.Notify, DelegateBootStep\nLogin.Session, DelegateBootStep\nSocial, DelegateBootStep\n"
              "Texts, ParallelStep\nTexts.Fonts, DelegateBootStep\nTexts.Language, DelegateBootStep\n"
              "Tips, DelegateBootStep\n");
}

// Session waits for Social and Language, but Social is over at once, so the path leads through the
// later Language and the group around it. In this path a child is shown without the name of its
// group.
TEST_F(Boot, ShowsTheChainThatItHadToWaitFor) {
    const TaskCompletionSource<> language;
    const TaskCompletionSource<> session;
    const auto texts = Steps.Sequential("Texts");
    texts.Add("Language", Wait(language), 1, StartOn::MainThread).Fulfills(Language);
    Steps.Add("Social", [] {}).Fulfills(Social);
    Steps.Add("Session", Wait(session), 1, StartOn::MainThread).DependsOn(Social, Language).Fulfills(Session);
    Steps.Add("Home", [] { std::this_thread::sleep_for(std::chrono::milliseconds(2)); }).DependsOn(Session);
    const auto boot = Build();
    boot->Run();
    for (const auto& source : {language, session}) {
        // The pauses keep the ends of the steps at least 2 ms apart, so that the longest chain is
        // clear from the times.
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        source.SetResult();
    }
    const std::int64_t elapsed = boot->ElapsedMs();
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    EXPECT_EQ(boot->ElapsedMs(), elapsed) << "the run is over";
    EXPECT_EQ(
        StepsIn(boot->PrintCriticalPath()),
        "Texts, SequentialStep\nLanguage, TaskBootStep\nSession, TaskBootStep\nHome, DelegateBootStep\n");
}

// With a limit of one, First holds the only place although Second is ready. When Second fulfills
// Social, Third may start but has to wait for the place, so "+Second" comes before "third".
// Without the limit, "third" would come first.
TEST_F(Boot, RunsOnlySoManyStepsAtOnce) {
    const TaskCompletionSource<> first;
    Steps.Add("Third", Note("third")).DependsOn(Social);
    Steps.Add("First", Wait(first), 3, StartOn::MainThread);
    Steps.Add("Second", Note("second")).Fulfills(Social);
    const auto boot = Build(1);
    EXPECT_EQ(boot->Progress(), 0);
    boot->Run();
    EXPECT_EQ(Events, "");
    EXPECT_EQ(boot->Progress(), 0);
    first.SetResult();
    EXPECT_EQ(Events, "+First second +Second third +Third done");
}

// Ready still runs because it waited for nothing when Broken failed, while Pending is not started
// although Social is fulfilled. Steps that already run go on, and their ends are still told.
TEST_F(Boot, StartsNothingNewAfterAFailureButWhatIsReady) {
    const TaskCompletionSource<> slow;
    const TaskCompletionSource<> canceled;
    Steps.Add("Broken", [] { throw FormatException("bad"); });
    Steps.Add("Ready", Note("ready")).Fulfills(Social);
    Steps.Add("Slow", Wait(slow), 4, StartOn::MainThread);
    Steps.Add("Canceled", Wait(canceled), 1, StartOn::MainThread);
    Steps.Add("Pending", Note("pending")).DependsOn(Social);
    const auto boot = Build();
    const Task<> run = boot->RunAsync();
    // The run fails with the first failure and does not wait for Slow, so this returns although
    // two steps are still open.
    EXPECT_THROW(run.Wait(), FormatException);
    // The weights add up to 1 + 1 + 4 + 1 + 1 = 8. Ready alone gives 1/8, and Slow adds 4 more for
    // 5/8; failed and canceled steps add nothing.
    EXPECT_EQ(boot->Progress(), 1 / 8.0f);
    slow.SetResult();
    EXPECT_EQ(boot->Progress(), 5 / 8.0f);
    canceled.SetCanceled();
    EXPECT_EQ(Events, "!Broken(bad) ready +Ready +Slow !Canceled() ");
}

// A cycle is named by its conditions, beginning with what the first step fulfills. A child is
// bound by what its group waits for, so a cycle may also lead through a group. A child that waits
// on its own is refused, since the group alone decides when it starts.
TEST_F(Boot, RefusesGraphsThatCannotEnd) {
    using Builder = Bootstrapper::Builder<Ready>;
    struct Case {
        void (*Declare)(Builder& steps);
        const char* Message;
    };
    const Case cases[] = {
        {[](Builder& steps) {
             steps.Add("a", [] {}).DependsOn(Language).Fulfills(Social);
             steps.Add("b", [] {}).DependsOn(Social).Fulfills(Language);
         },
         "Circular boot dependency detected:\nSocial -> Language"},
        {[](Builder& steps) { steps.Add("a", [] {}).DependsOn(Home).Fulfills(Home); },
         "Circular boot dependency detected:\nHome"},
        {[](Builder& steps) {
             steps.Sequential("group").DependsOn(Social).Add("a", [] {}).Fulfills(Language);
             steps.Add("b", [] {}).DependsOn(Language).Fulfills(Social);
         },
         "Circular boot dependency detected:\nLanguage -> Social"},
        {[](Builder& steps) { steps.Add("a", [] {}).DependsOn(Databases); },
         "Dependency 'Databases' has no fulfillers"},
        {[](Builder& steps) { steps.Sequential("group").Add("a", [] {}).DependsOn(Home); },
         "'a' starts when its group 'group' says so: only the group can wait."},
        {[](Builder&) {}, "There are no boot steps."},
    };
    for (const Case& example : cases) {
        // Both declaring and building are inside, because a graph may be refused at either point.
        try {
            Builder steps;
            example.Declare(steps);
            std::ignore = steps.Build();
            ADD_FAILURE() << "expected: " << example.Message;
        } catch (const InvalidOperationException& exception) {
            EXPECT_STREQ(exception.what(), example.Message);
        }
    }
    Steps.Add("a", [] {}).Fulfills(Home);
    // A condition can have one step that fulfills it, and the second is refused at this call,
    // before Build.
    EXPECT_THROW(Steps.Add("b", [] {}).Fulfills(Home), ArgumentException);
    EXPECT_THROW(std::ignore = Steps.Build(0), ArgumentOutOfRangeException);
}

// The handler destroys the builder and gives up the test's pointer at the first event, "+b", while
// "a" has not been told yet. The run must keep itself alive until "done". The second call finds
// the pointer empty, and resetting it again does nothing.
TEST_F(Boot, MayBeDroppedByWhoeverHearsOfIt) {
    Steps.Add("a", [] {}).Fulfills(Home);
    Steps.Add("b", [] {}).DependsOn(Home);
    auto boot = Build();
    boot->OnStepCompleted += [&](BootStep&) {
        Steps = {};
        boot.reset();
    };
    boot->Run();
    EXPECT_EQ(Events, "+b +a done");
}

// A handler that throws must not break the run or the code that ended the task, so its failure
// goes to the log. This is tried for both ways of starting.
TEST_F(Boot, LogsWhatFailsInThoseWhoHearOfATask) {
    for (const StartOn startOn : {StartOn::Pool, StartOn::MainThread}) {
        const TaskCompletionSource<> work;
        Bootstrapper::Builder<Ready> steps;
        steps.Add("a", Wait(work), 1, startOn);
        const auto boot = steps.Build();
        bool hasHeard = false;
        boot->OnStepCompleted += [&](BootStep&) {
            hasHeard = true;
            throw FormatException("bad");
        };
        boot->Run();
        // Cleared after the start, so that the comparison below sees just what the handler caused.
        Game.Log.Messages.clear();
        work.SetResult();
        // With the pool, the end may be told in a later frame, so frames are run until the handler
        // was called.
        while (!hasHeard)
            Game.Step();
        EXPECT_THAT(Game.Log.Messages, testing::ElementsAre("Ovrin.FormatException: bad"));
    }
}

// The cleanup cancels the task of the run. When "a" ends afterwards, it is no longer told and does
// not start "b".
TEST_F(Boot, EndsEarlyWhenCleanedUp) {
    const TaskCompletionSource<> slow;
    Steps.Add("a", Wait(slow), 1, StartOn::MainThread).Fulfills(Home);
    Steps.Add("b", Note("b")).DependsOn(Home);
    const auto boot = Build();
    const Task<> run = boot->RunAsync();
    boot->Cleanup();
    slow.SetResult();
    EXPECT_TRUE(run.IsCanceled());
    EXPECT_EQ(Events, "");
}

// An arrow leads from the step that fulfills a condition to the one that waits for it, and from a
// group to its child. Steps that wait for nothing hang on BootstrapStart; Session does not,
// because it starts through Login.
TEST_F(Boot, DrawsItsGraph) {
    const auto login = Steps.Sequential("Login");
    login.Add("Session", [] {}).Fulfills(Session);
    Steps.Add("Home", [] {}).DependsOn(Session, Social);
    Steps.Add("Social", [] {}).Fulfills(Social);
    EXPECT_THAT(Steps.ToWolframGraphFormula(),
                testing::HasSubstr("GraphContent := {Session -> Home, Social -> Home, Login -> Session, "
                                   "BootstrapStart -> Social, BootstrapStart -> Login}; Graph["));
}

// The step "a" stays open during the whole test so that the boot's clock goes on, since the
// elapsed time stands still once a run is over.
TEST_F(Boot, TimesPiecesOfItsSteps) {
    const auto work = [] { std::this_thread::sleep_for(std::chrono::milliseconds(3)); };
    const TaskCompletionSource<> pending;
    Steps.Add("a", Wait(pending), 1, StartOn::MainThread);
    const auto boot = Build();
    boot->Run();
    BootstrapProfiler::SetBootstrapper(boot.get());
    for (const char* piece : {"parse", "never started", "load"})
        BootstrapProfiler::AddBootstrapStep(piece);
    for (const char* piece : {"parse", "load"}) {
        BootstrapProfiler::StartBootstrapStep(piece);
        BootstrapProfiler::LogBootstrapStepTime(piece);
    }
    // The results have no header, hence the line break put before them. The piece that was never
    // started is left out, and the rest are sorted by name.
    EXPECT_EQ(StepsIn("\n" + BootstrapProfiler::PrintResults()), "load, SubStep\nparse, SubStep\n");
    EXPECT_THROW(BootstrapProfiler::LogBootstrapStepTime("unknown"), KeyNotFoundException);

    const auto loading = [] {
        struct {
            int Start, End, Duration;
        } times{};
        // The format matches from the start of the text, which works because "load" sorts before
        // "parse". Without a match the times would stay 0.
        std::sscanf(BootstrapProfiler::PrintResults().c_str(), "load, SubStep, %d, %d, %d", &times.Start,
                    &times.End, &times.Duration);
        return times;
    };
    const int start = loading().Start;
    // Each pass sleeps once outside the piece and once inside it. The duration adds up the inner
    // times, at least 2 * 3 = 6 ms, while the start stays that of the first run. The end is start
    // plus duration, so the pauses between are not in it.
    for (int i = 0; i < 2; ++i) {
        work();
        BootstrapProfiler::AddBootstrapStep("load");
        BootstrapProfiler::RestartBootstrapStep("load");
        work();
        BootstrapProfiler::LogBootstrapStepTime("load", true);
    }
    EXPECT_EQ(loading().Start, start);
    EXPECT_GE(loading().Duration, 6) << "both times together";
    EXPECT_EQ(loading().End, start + loading().Duration);
    // With true, the piece forgets its first start and begins now, after four sleeps of 3 ms: at
    // least 12 ms later.
    BootstrapProfiler::RestartBootstrapStep("load", true);
    EXPECT_GE(loading().Start, start + 12);
    // The profiler was given a plain pointer and outlasts this test, so it is cleared while the
    // bootstrapper still exists.
    BootstrapProfiler::Clear();
    pending.SetResult();
}

}  // namespace
}  // namespace Brannoc
