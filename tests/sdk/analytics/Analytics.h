#pragma once

#include <gmock/gmock.h>
#include <thread>

#include "engine/application/SystemInfo.h"
#include "engine/files/ListFiles.h"
#include "engine/loop/FrameLoop.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/common/OstrelCommonService.h"
#include "sdk/events/GameCustom.h"
#include "sdk/identity/OstrelCoppaService.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/collector/Collector.h"
#include "support/time/WallClock.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace Talvera {

/// One run of a game, which ends with this object. Its time moves only with `Play`.
class GameRun {
public:
    GameRun(const std::string& folder, const std::string& server)
        : Loop({.PersistentDataFolder = folder + "/data",
                .TemporaryCacheFolder = folder + "/cache",
                .InternetReachability = [] { return InternetReachability::LocalAreaNetwork; }}) {
        Common.AnalyticsGameName = "hv";
        Common.SettingsEndpointUri = server + "/v1";
        Settings.CollectorEndpointUri = server + "/v1/messages";
        Callbacks.GameBalances = [] { return Events::GameBalances(); };
    }

    AnalyticsService& Start(CoppaType age = CoppaType::OfAge) {
        OstrelCommonService::Init(Common);
        OstrelCoppaService::Service().SetCoppaType(age);
        OstrelAnalyticsService::Init(Settings, Callbacks);
        return OstrelAnalyticsService::Service();
    }

    /// Returns the event's id.
    std::string Send(std::string name = "click") {
        return OstrelAnalyticsService::Service()
            .Send(Events::GameCustom{.EventName = std::move(name)})
            .ToString();
    }

    void Play(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 20)
            Loop.Step(0.02);
    }

    /// Runs frames that take no time, so that no timer fires while the servers answer.
    void WaitUntil(const std::function<bool()>& isDone) {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        for (; !isDone(); Loop.Step(0)) {
            if (std::chrono::steady_clock::now() > deadline) throw TimeoutException();
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        Loop.Step(0);  // the log is written a frame late
    }

    void WaitForNetwork(AnalyticsStatusNetwork wanted) {
        WaitUntil([&] { return Status()->Network() == wanted; });
    }

    /// Until the answers for both SDKs are in the cache.
    void WaitForRemoteSettings() {
        const StorageDictionaryFactory& storage = OstrelCommonService::Service().StorageDictionaryFactory;
        WaitUntil([&] { return storage.Create(ConfigSettingsCache::SettingsNamespace).All().size() == 2; });
    }

    /// Until the collector has accepted all that there is.
    void Deliver() {
        OstrelAnalyticsService::Service().Flush();
        WaitUntil([&] { return Files("messages").empty() && Files("boxes").empty(); });
    }

    std::string StorePath(const std::string& name) const {
        return Common.ApplicationDataPath + "/Talvera.AnalyticsSdk/" + name;
    }
    std::vector<std::string> Files(const std::string& name) const {
        return std::filesystem::is_directory(StorePath(name)) ? ListFiles(StorePath(name))
                                                              : std::vector<std::string>();
    }

    const AnalyticsStatus* Status() const {
        const AnalyticsStatus* status = nullptr;
        OstrelAnalyticsService::Service().AddStatusHandler([&](const AnalyticsStatus& now) { status = &now; },
                                                           {});
        return status;
    }

    FrameLoop Loop;
    CommonSettings Common = CommonSettings::Create("42");
    AnalyticsSettings Settings;
    AnalyticsCallbacks Callbacks;
};

/// A device and the servers, with a run that hasn't started its SDK yet.
class Analytics : public testing::Test {
protected:
    static constexpr std::int64_t Begin = 1'700'000'000'000;

    void Restart() { Game.emplace(Folder.Path(), Collector.ValidatorUrl()); }

    /// Started and initialised, with nothing left to send.
    AnalyticsService& Boot(CoppaType age = CoppaType::OfAge) {
        AnalyticsService& service = Game->Start(age);
        service.AppInitialized();
        Game->Deliver();
        return service;
    }

    /// Of all the events that came, in the order of their boxes' arrival.
    std::vector<LooseValue> Received(std::string_view field, std::string_view name = {}) const {
        std::vector<LooseValue> values;
        for (const auto& event : Collector.Events(name))
            values.push_back(event[field]);
        return values;
    }

    int TimesLogged(std::string_view part) const {
        return static_cast<int>(std::ranges::count_if(
            Log.Messages, [&](const std::string& message) { return message.find(part) != message.npos; }));
    }

    RecordedLog Log;
    SimulatedDate Date{Begin};
    TemporaryFolder Folder;
    StandIn::Collector Collector;
    std::optional<GameRun> Game{std::in_place, Folder.Path(), Collector.ValidatorUrl()};
};

}  // namespace Talvera
