#include "tests/app/kit/TestGame.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "backend/chat/ChatClient.h"
#include "backend/http/protocols/OstrelHttpProtocol.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/matchmaking/OfflineMatchmaking.h"
#include "backend/sfc/SfcEndpoint.h"
#include "engine/application/SystemInfo.h"
#include "engine/files/ListFiles.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/shell/home/hub/MainHubModel.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/common/OstrelCommonService.h"
#include "stand-in/tutorial/Tutorials.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

std::filesystem::path ClientFolder() { return ProjectFolder() / "content/client"; }

// Without an endpoint there is no client to wait for, or it is still being set up, and that counts
// as not waiting. The other services are asked only once the endpoint is there.
bool WaitsForServer() {
    const auto endpoint = RootServices::TryGet<OvrinNet::SfcEndpoint>();
    return endpoint &&
           (endpoint->IsBusy() ||
            RootServices::Get<OvrinNet::IHttpProtocol>().As<OvrinNet::OstrelHttpProtocol>()->IsBusy() ||
            RootServices::Get<OvrinNet::ChatClient>()->IsBusy() ||
            RootServices::Get<OvrinNet::OfflineMatchmaking>()->IsBusy());
}

// The notices are taken back each time they are updated, as the game may register them again at
// any later point.
void KeepShellQuiet(Context& root) {
    root.GetBinding<MainHubModel>()->NeedToPlayIntroAnimation = false;
    const auto notices = root.GetBinding<GameNoticeManager>();
    notices->OnNoticesUpdated += [notices] {
        using enum GameNoticeType;
        for (const auto type : {PlayerLevelUp, DailyLoginBonus, Interstitial, CharacterOfferInterstitial}) {
            if (notices->ContainsNotice(type)) notices->Unregister(type);
        }
    };
}

}  // namespace

TestGame::TestGame(const GameContent& content)
    : Server({.Settings = StandIn::ReadClientSettings(ClientFolder()), .Content = &content}) {
    // The server's overrides come first, and the lines below add to them or replace them.
    Options.Configuration = Server.ClientOverrides();
    Options.Configuration.Set("AnalyticsCollectorUrl", Collector.MessagesUrl());
    Options.Configuration.Set("SdkSettingsUrl", Collector.SettingsUrl());
    // It goes by the real clock, and would come when the machine is slow.
    Options.Configuration.Set("KeepAliveTimeout", nullptr);
    // For trying the tests with slow answers. A value that is no number throws here, before any
    // test begins.
    if (const char* const answer = std::getenv("ANSWER_MS"))
        Server.Faults.Delay(std::chrono::milliseconds(TryParse<int>(answer).value()));
    // The flag is read when an account is made and not here, so a test can still change it after
    // construction.
    Server.Commands.OnNewAccount.push_back([this](StandIn::Call& call) {
        if (SkipsTutorials) StandIn::CompleteTutorials(call);
    });
    Options.BackendServices = OvrinNet::ScriptedKits();
    // Runs while a client is being set up, so `ShowsShellPopups` and `ScriptsPopups` have to be
    // set before the launch that they are meant for.
    Options.PrepareRoot = [this](Context& root) {
        // Delayed answers go out from the client's own updates, so none is sent while no frames
        // run.
        RuntimeHook::OnUpdate += [this] { Server.Faults.SendDue(); };
        if (!ShowsShellPopups) KeepShellQuiet(root);
        if (!ScriptsPopups) return;
        root.UnregisterBinding<ISystemPopups>();
        // The root gets a bare pointer to a member of this object, so the client has to be gone
        // before it. The destructor sees to that with `Quit`.
        root.RegisterBinding<ISystemPopups>(&Popups);
    };
}

// The order matters: held answers are let go first, then the client ends, and only then are the
// errors gathered, so that those logged on the way out count too.
TestGame::~TestGame() {
    Server.Faults.ReleaseAll();
    Quit();
    for (const std::string& error : TakeErrors())
        ADD_FAILURE() << "Logged: " << error;
    for (const std::string& problem : Server.Journal.Problems())
        ADD_FAILURE() << "The server: " << problem;
}

// The old client goes before anything of the new one is set up, since both use the same folders.
void TestGame::Launch() {
    Quit();
    Platform platform;
    platform.LaunchAddress = LaunchAddress;
    platform.OpenLink = [this](const std::string& url) { OpenedLinks.push_back(url); };
    platform.DataFolder = ClientFolder();
    platform.PersistentDataFolder = Device();
    platform.TemporaryCacheFolder = _folder.Path() / "temporary";
    platform.InternetReachability = [] { return InternetReachability::LocalAreaNetwork; };
    std::filesystem::create_directories(platform.PersistentDataFolder);
    std::filesystem::create_directories(platform.TemporaryCacheFolder);
    _client.emplace(std::move(platform), Options);
    _driver.emplace(_client->Frames());
    // While an answer is due, the clock stands still. When a fault holds one back, time has to
    // move on, or the client would never reach its timeout.
    _driver->HoldsTime = [this] { return WaitsForServer() && !Server.Faults.IsHolding(); };
    _driver->HasFailed = [this] { return Log.HasErrors.load(); };
    _driver->DescribeMore = [this] {
        // `last` must not ask for more than there is: with 5 messages it takes 5, with 40 the
        // final 12.
        const std::size_t count = std::min<std::size_t>(Log.Messages.size(), 12);
        return fmt::format("The log ends:\n  {}", fmt::join(std::span(Log.Messages).last(count), "\n  "));
    };
}

void TestGame::Start() {
    Launch();
    WaitUntilStarted();
}

void TestGame::WaitUntilStarted() {
    Play().WaitUntil("the game has started",
                     [this] { return StartUp().BootstrapIsDone() && !WaitsForServer(); });
}

// The driver works on the client's frames, so it goes first.
void TestGame::Quit() {
    _driver.reset();
    _client.reset();
}

std::int64_t TestGame::AccountId() { return Get<LoginService>()->AccountId(); }

// An answer that is held until released would never come by waiting, so it ends the wait.
void TestGame::WaitForAnswers() {
    Play().WaitUntil("all is answered",
                     [this] { return !WaitsForServer() || Server.Faults.IsHoldingUntilReleased(); });
}

void TestGame::PassTime(std::chrono::milliseconds time) {
    // Before the first launch there is nobody to wait for, and the date can simply be set forward.
    if (_driver) WaitForAnswers();
    Date.Advance(time);
}

void TestGame::DelayNavigation(int frames) {
    // The type is local to this function, so no view of the game can be of it, and the requests
    // close nothing that the player sees.
    class NeverOpened final : public NavigationView {};
    for (int frame = 0; frame < frames; ++frame)
        Get<NavigationManager>()->DiscardView<NeverOpened>();
}

std::vector<std::string> TestGame::TakeErrors() { return Log.TakeErrors(); }

std::vector<StandIn::CollectedEvent> TestGame::TakeTrackedEvents() {
    const std::string store =
        Talvera::OstrelCommonService::Service().CommonSettings.ApplicationDataPath + "/Talvera.AnalyticsSdk/";
    // A folder that was never made counts as empty; otherwise the wait would not end when nothing
    // had been stored.
    const auto isEmpty = [&](const char* name) {
        return !std::filesystem::is_directory(store + name) || ListFiles(store + name).empty();
    };
    Talvera::OstrelAnalyticsService::Service().Flush();
    // The clock is held for as long as the delivery takes, whatever the server is doing, and the
    // usual rule is put back afterwards.
    const auto holdsTime = std::exchange(Play().HoldsTime, [] { return true; });
    Play().WaitUntil("all is delivered", [&] { return isEmpty("messages") && isEmpty("boxes"); });
    Play().HoldsTime = holdsTime;
    const auto all = Collector.Events();
    // The collector keeps everything, so the count marks where the last call ended. With 5 taken
    // and 8 there now, this gives the events at 5, 6 and 7 and remembers 8.
    return {all.begin() + std::exchange(_trackedEventsTaken, std::ssize(all)), all.end()};
}

}  // namespace Havrel
