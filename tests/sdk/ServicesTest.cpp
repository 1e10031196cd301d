#include <thread>

#include "engine/application/SystemInfo.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/FrameLoop.h"
#include "sdk/common/OstrelCommonService.h"
#include "sdk/common/logging/LogWriter.h"
#include "sdk/common/logging/Logger.h"
#include "sdk/common/logging/LoggerManager.h"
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

    void Restart() {
        Loop.reset();
        Loop.emplace(
            Ostrel::Platform{.PersistentDataFolder = Folder.Path() / "data",
                             .TemporaryCacheFolder = Folder.Path() / "cache",
                             .InternetReachability = [] { return InternetReachability::LocalAreaNetwork; }});
        CommonSettings settings = CommonSettings::Create("42");
        settings.SettingsEndpointUri = SettingsServer.Url("/v1");
        OstrelCommonService::Init(settings);
    }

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
    std::optional<FrameLoop> Loop;
};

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
    Loop.reset();
    EXPECT_EQ(OutcomeOf(post), "The request was aborted.");
    EXPECT_EQ(OutcomeOf(timer), "cancelled");
    EXPECT_THROW(OstrelCommonService::Service(), Exception);
}

}  // namespace
}  // namespace Talvera
