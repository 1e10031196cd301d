/*
 * Checks that settings fetched from the test collector in one run take hold at the next boot, and
 * that values which can't be used are passed over with a log line. A fetch has to finish before
 * Restart, so the first boot is followed by WaitForRemoteSettings, and SimulatedDate decides when
 * another request is due.
 */
#include "tests/sdk/analytics/Analytics.h"

namespace Talvera {
namespace {

using namespace std::chrono_literals;
using RemoteSettings = Analytics;

constexpr char CommonSdk[] = "Talvera.CommonSdk";
constexpr char AnalyticsSdk[] = "Talvera.AnalyticsSdk";

TEST_F(RemoteSettings, TakeEffectWithTheNextStartAsFarAsTheyAreSafe) {
    Collector.SetSettings(CommonSdk, ParseJson(R"({"httpCacheMaxSize":"many","httpServiceTimeout":2500,
        "framePerThreadCheck":0,"applicationCachePath":"x","applicationDataPath":"y"})"));
    Collector.SetSettings(AnalyticsSdk,
                          ParseJson(R"({"maxEventsPerRequest":2,"collectorEndpointUri":"file:///x"})"));
    Boot();
    Game->WaitForRemoteSettings();
    EXPECT_EQ(OstrelCommonService::Service().HttpGlobals.Timeout, 10'000);
    EXPECT_EQ(ToJson(Collector.SettingsRequests(CommonSdk).at(0)),
              R"({"deviceId":"00000000-0000-0000-0000-000000000000","serviceName":"Talvera.CommonSdk",)"
              R"("zvGameId":"42","gameVersion":"1.0.0","environment":3})");

    Restart();
    Boot();
    const CommonInjector& common = OstrelCommonService::Service();
    EXPECT_EQ(common.HttpGlobals.Timeout, 2500);
    EXPECT_EQ(common.CommonSettings.HttpCacheMaxSize, 10'000);
    EXPECT_EQ(common.CommonSettings.ApplicationCachePath, Game->Common.ApplicationCachePath);
    EXPECT_EQ(common.CommonSettings.ApplicationDataPath, Game->Common.ApplicationDataPath);
    // The first run sends its four start events in one box; with maxEventsPerRequest at 2 the next
    // run needs two boxes.
    EXPECT_EQ(Collector.Boxes().size(), 1 + 2);
    EXPECT_EQ(TimesLogged("Ignoring the remote setting"), 2);

    // A framePerThreadCheck of 0 must not keep the executor from running its tasks.
    const Future<> next = common.Executor->Execute([] {});
    Game->Play(20);
    EXPECT_TRUE(next.IsDone());
    EXPECT_EQ(Collector.SettingsRequests(CommonSdk).size(), 1);
}

TEST_F(RemoteSettings, AreAskedForAgainAfterADayAlsoWhenThereWereNone) {
    Boot();
    Game->WaitForRemoteSettings();
    SimulatedDate::Advance(24h);
    Restart();
    Boot();
    EXPECT_EQ(Collector.SettingsRequests(AnalyticsSdk).size(), 1);

    // At exactly 24 hours no request is due yet; one millisecond more brings it.
    SimulatedDate::Advance(1ms);
    Restart();
    Boot();
    Game->WaitUntil([&] { return Collector.SettingsRequests(AnalyticsSdk).size() == 2; });
}

}  // namespace
}  // namespace Talvera
