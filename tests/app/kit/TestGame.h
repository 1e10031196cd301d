#pragma once

#include <atomic>
#include <optional>

#include "app/Client.h"
#include "runtime-kit/injection/RootServices.h"
#include "stand-in/Server.h"
#include "stand-in/collector/Collector.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/ScriptedPopups.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/engine/kit/Driver.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace Havrel {

/// The real client and the stand-in, on one device and on a date that moves only with the frames.
///
///     TestGame game;
///     game.Start();
///     game.Play().Tap("Hub/Shop");
///     game.Server.Run(game.AccountId(), [](StandIn::Call& call) { ... });
///
/// An error in the client's log, or a problem on the server's side, fails the test unless it has been taken.
class TestGame {
public:
    static constexpr std::int64_t StartOfTime = 1'700'000'000'000;

    explicit TestGame(const GameContent& content = SampleContent());
    ~TestGame();

    /// Runs the program, anew if it is running, with the files that it has left. `Start` also waits until it
    /// is up.
    void Launch();
    void Start();
    void WaitUntilStarted();
    void Quit();

    Driver& Play() { return *_driver; }
    FrameLoop& Frames() { return _client->Frames(); }
    IStartUp& StartUp() { return _client->StartUp(); }
    template <class Service>
    Ref<Service> Get() {
        return RootServices::Get<Service>();
    }
    std::int64_t AccountId();

    /// Runs frames until the task has ended, however it has.
    template <class T>
    Task<T> Ended(Task<T> task) {
        Play().WaitUntil("the task has ended", [&] { return task.IsCompleted(); });
        return task;
    }

    /// Also for late ones, but not for those that the server holds until they are released.
    void WaitForAnswers();
    /// Moves the date, once all commands are answered: those under way would time out.
    void PassTime(std::chrono::milliseconds time);

    /// As when what the player opens next takes long to load.
    void DelayNavigation(int frames = 30);

    /// Where the client keeps its files.
    std::filesystem::path Device() const { return _folder.Path() / "kept"; }
    std::vector<std::string> TakeErrors();
    /// Has analytics send all that it holds, and gives what the collector has got since the last call.
    std::vector<StandIn::CollectedEvent> TakeTrackedEvents();

    SimulatedDate Date{StartOfTime};
    RecordedLog Log;
    StandIn::Server Server;
    StandIn::Collector Collector;
    /// For the next launch.
    ClientOptions Options;
    /// Without it, the game's own popups show, and the test has to play them.
    bool ScriptsPopups = true;
    /// A new account has seen them all.
    std::atomic<bool> SkipsTutorials = true;
    /// Without it the hub has no intro, and level-ups, daily login and interstitials show no popups.
    bool ShowsShellPopups = false;
    /// The link by which the next launch starts.
    std::string LaunchAddress;
    /// What the game has handed to the browser.
    std::vector<std::string> OpenedLinks;
    ScriptedPopups Popups;

private:
    TemporaryFolder _folder;
    std::optional<Client> _client;
    std::optional<Driver> _driver;
    std::ptrdiff_t _trackedEventsTaken = 0;
};

}  // namespace Havrel
