/*
 * Starts the SDK's shared services in a FrameLoop on a temporary folder with local servers, and
 * checks what they keep, log and answer. The fixture's constructor starts a first run; a test that
 * calls Restart gets another run on the same folder, which shows what was kept on disk. Frames run
 * only when a test or one of the helpers steps the loop. The last test does without a loop and
 * gives each start an injector scope of its own.
 */
#include <thread>

#include "engine/application/SystemInfo.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/FrameLoop.h"
#include "sdk/common/OstrelCommonService.h"
#include "sdk/common/logging/LogWriter.h"
#include "sdk/common/logging/Logger.h"
#include "sdk/common/logging/LoggerManager.h"
#include "sdk/identity/CoppaPrefs.h"
#include "sdk/identity/OstrelCoppaService.h"
#include "sdk/identity/OstrelNopraService.h"
#include "tests/kit/LocalServer.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/sdk/Pump.h"

namespace Talvera {
namespace {

/// The SDK of a game that can be started again on the same device.
class Services : public testing::Test {
protected:
    Services() { Restart(); }

    // Ends the old run before the next begins. Folder stays, so the new run opens the files that
    // the old one left.
    void Restart() {
        Loop.reset();
        Loop.emplace(
            Ostrel::Platform{.DataFolder = Folder.Path(),
                             .PersistentDataFolder = Folder.Path() / "data",
                             .TemporaryCacheFolder = Folder.Path() / "cache",
                             .InternetReachability = [] { return InternetReachability::LocalAreaNetwork; }});
        CommonSettings settings = CommonSettings::Create("42");
        settings.SettingsEndpointUri = SettingsServer.Url("/v1");
        OstrelCommonService::Init(settings);
    }

    // Runs frames of zero length while it waits. The limit of 60 seconds is real time, so a lost
    // answer can't hang the test.
    HttpResponse Await(const ResponseFuture& answer) {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        for (; !answer.IsDone() && std::chrono::steady_clock::now() < deadline; Loop->Step(0))
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        return answer.Get(0);
    }

    std::ptrdiff_t TimesLogged(const std::string& part) {
        Loop->Step(0);
        return std::ranges::count_if(Log.Messages, testing::Matches(testing::HasSubstr(part)));
    }

    RecordedLog Log;
    TemporaryFolder Folder;
    LocalServer SettingsServer{[](const std::string&) { return LocalServer::Respond("404 Not Found"); }};
    // Declared last and so destroyed first, while the log, the folder and the server still exist
    // for whatever it does on its way out.
    std::optional<FrameLoop> Loop;
};

// With D as the first id and R as the restricted one, the reads give D, then R, then R again
// although the new run says OfAge, and D only after Reset and another start.
TEST_F(Services, AnUnderAgePlayerKeepsOneRestrictedIdUntilAReset) {
    const std::string device = OstrelNopraService::Service().GetIdentifier();
    OstrelCoppaService::Service().SetCoppaType(CoppaType::OfAge);
    OstrelCoppaService::Service().SetCoppaType(CoppaType::UnderAge);
    const std::string restricted = OstrelNopraService::Service().GetIdentifier();
    EXPECT_NE(restricted, device);

    Restart();
    OstrelCoppaService::Service().SetCoppaType(CoppaType::OfAge);
    EXPECT_EQ(OstrelNopraService::Service().GetIdentifier(), restricted);
    OstrelCoppaService::Service().Reset();

    Restart();
    EXPECT_EQ(OstrelNopraService::Service().GetIdentifier(), device);
}

TEST_F(Services, AnUnreadableAgeStateCountsAsUnknown) {
    OstrelCoppaService::Service().SetCoppaType(CoppaType::OfAge);
    const std::string file = OstrelCommonService::Service().CommonSettings.ApplicationDataPath +
                             "/LocalDictionary/VGFsdmVyYS5Db3BwYVNkay5Db3BwYVBlcnNpc3Q=/c3RhdGU=";
    // Proves that the path is the one in use. With a wrong path the damage would land in a file
    // nobody reads, and the failure at the end would mislead.
    ASSERT_TRUE(ReadFile(file));
    WriteFile(file, "{\"", Flush::Later);
    Restart();
    EXPECT_EQ(OstrelCoppaService::Service().CoppaState().Type, CoppaType::UnknownAge);
}

TEST_F(Services, TheLongestCategoryDecidesWhatIsLogged) {
    LoggerManager::AddCategory("Game", LogLevel::Error);
    LoggerManager::AddCategory("Game.Shop", LogLevel::Debug);
    Logger("Game.Shop.Cart").Debug("passes");
    Logger("Game.Shop.Cart").Trace("too fine");
    // Game.Shopping begins with the letters of Game.Shop but isn't below it, as names match by
    // whole parts between the dots. So Game's level, Error, applies and Warn is too low.
    Logger("Game.Shopping").Warn("too fine");
    LoggerManager::ClearCategories();
    EXPECT_EQ(TimesLogged("passes"), 1);
    EXPECT_EQ(TimesLogged("too fine"), 0);
}

TEST_F(Services, NoEntryIsLostWhenThreadsLogAtOnce) {
    {
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < 4; ++thread) {
            threads.emplace_back([] {
                for (int entry = 0; entry < 200; ++entry)
                    Logger("Game").Error("from a thread {}", std::to_string(entry));
            });
        }
        // Runs a frame while the threads may still be logging, so that adding and writing can
        // overlap. The end of this block joins the threads before anything is counted.
        Loop->Step(0);
    }
    EXPECT_EQ(TimesLogged("from a thread"), 800);
}

TEST_F(Services, ACachedAnswerOutlastsTheRun) {
    std::atomic<int> requests = 0;
    const LocalServer server([&](const std::string&) {
        ++requests;
        return LocalServer::Respond("200 OK", "body", "Cache-Control: max-age=3600\r\n");
    });
    for (int run = 0; run < 2; ++run) {
        Restart();
        EXPECT_EQ(
            Await(OstrelCommonService::Service().HttpService->Request(HttpRequest::Get(server.Url("/a"))))
                .Body,
            "body");
    }
    EXPECT_EQ(requests, 1);
}

TEST_F(Services, WhatIsUnderWayEndsWithTheSdk) {
    const LocalServer silent([](const std::string&) { return ""; });
    const auto post =
        OstrelCommonService::Service().RawHttpService->Request(HttpRequest::Post(silent.Url("/a"), "x"));
    const auto timer = OstrelCommonService::Service().Executor->Execute(60'000, [] {}).Then([] {});
    // The test has run no frame since the two calls, so neither has been settled by one. The end
    // of the loop must settle both instead of leaving them pending.
    Loop.reset();
    EXPECT_EQ(OutcomeOf(post), "The request was aborted.");
    EXPECT_EQ(OutcomeOf(timer), "cancelled");
    EXPECT_THROW(OstrelCommonService::Service(), Exception);
}

TEST_F(Services, BuiltInPreferencesLieOverTheDefaults) {
    std::filesystem::create_directories(Folder.Path() / "Resources");
    WriteFile(
        Folder.Path() / "Resources/all.assets",
        R"(tq-settings/commonSdk text {"httpServiceTimeout":2500,"logLevels":{"Production":{"Game":"Trace"},"Qa":{"Other":"Trace"}}}
tq-settings/coppaSdk text {"type":"UnderAge"})",
        Flush::Later);
    // The constructor's run began before the file existed, so only this one can read it. What the
    // file leaves out keeps its default, as the 5 below, and of logLevels the Production group
    // applies but not Qa.
    Restart();
    EXPECT_EQ(OstrelCommonService::Service().CommonSettings.HttpServiceTimeout, Milliseconds(2'500));
    EXPECT_EQ(OstrelCommonService::Service().CommonSettings.NetworkStateMaxFailures, 5);
    EXPECT_TRUE(Logger("Game").IsLevelEnabled(LogLevel::Trace));
    EXPECT_FALSE(Logger("Other").IsLevelEnabled(LogLevel::Trace));
    EXPECT_EQ(CoppaPrefs::Instance().Type, CoppaType::UnderAge);
}

TEST_F(Services, TheContextAsksItsLatestProvidersAndReportsWhatIsMissing) {
    CommonContext& context = *OstrelCommonService::Service().CommonContext;
    context.AddCurrentLevelProvider([] { return 3; });
    context.AddCurrentLevelProvider([] { return 4; });
    const auto late = OstrelCommonService::Service().Executor->CreateSettableFuture<LooseMap>();
    context.AddProvider([late] { return late; });
    const auto whole = context.GetContextFuture();
    late.SetValue(LooseMap{{"playerId", "p"}});

    EXPECT_EQ(whole.Get(0).TryGet("currentLevel").value().ToInteger(), 4);
    EXPECT_EQ(whole.Get(0).TryGet("playerId"), LooseValue("p"));
    EXPECT_EQ(whole.Get(0).TryGet("store"), LooseValue("android"));
    EXPECT_EQ(TimesLogged("Multiple"), 0);
    EXPECT_EQ(TimesLogged("nopra"), 1);
}

TEST(WithoutEngine, AScopeKeepsItsOwnServicesInItsOwnFolder) {
    const TemporaryFolder folder;
    CommonSettings::InOstrel = false;
    const auto deviceIdIn = [&](const char* name) {
        CommonSettings settings = CommonSettings::Create("42");
        settings.ApplicationDataPath = settings.ApplicationCachePath = folder.Path() / name;
        std::string id;
        // Each call has a fresh scope and so fresh services. Two calls can agree on an id only
        // through the files in the folder.
        InjectorScope::WithScope(InjectorScope::Create(), [&] {
            OstrelCommonService::Init(settings);
            id = OstrelNopraService::Service().GetIdentifier();
        });
        return id;
    };
    EXPECT_EQ(deviceIdIn("one"), deviceIdIn("one"));
    EXPECT_NE(deviceIdIn("one"), deviceIdIn("other"));

    // One that can't be read is replaced.
    std::filesystem::create_directories(folder.Path() / "damaged");
    // A link that points to itself: the name exists, but opening it fails. The first call has to
    // put something readable there for the second to return the same id.
    std::filesystem::create_symlink("nopra", folder.Path() / "damaged/nopra");
    EXPECT_EQ(deviceIdIn("damaged"), deviceIdIn("damaged"));
    // The flag is static and outlives this test. An ASSERT above would return before it is set
    // back, so the checks use EXPECT.
    CommonSettings::InOstrel = true;
}

}  // namespace
}  // namespace Talvera
