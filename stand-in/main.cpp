// stand-in CONTENT FOLDER
//
// Serves the game in CONTENT, and keeps its world in FOLDER. While it runs, FOLDER/settings.json holds what a
// client has to lay over its configuration. It ends when it is told to, or when its last client has gone:
// each client, or whoever starts it, holds a shared lock on FOLDER/clients.

#include <csignal>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "content/reader/GameContent.h"
#include "data/DataTypes.h"
#include "data/time/TimeUtil.h"
#include "engine/files/WriteFile.h"
#include "stand-in/Server.h"
#include "stand-in/collector/Collector.h"
#include "stand-in/social/Residents.h"

namespace StandIn {
namespace {

namespace fs = std::filesystem;

/// Stays open to the program's end.
int OpenLock(const fs::path& path) {
    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) throw IOException("Can't write to " + path.parent_path().string());
    return file;
}

/// Before any thread begins, so that all of them leave these signals to `WaitForEnd`.
sigset_t BlockEndSignals() {
    sigset_t signals;
    sigemptyset(&signals);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        sigaddset(&signals, signal);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
    return signals;
}

void WaitForEnd(const sigset_t& signals, int clients) {
    constexpr timespec pause{.tv_nsec = 200'000'000};
    bool hadClient = false;
    do {
        const bool hasClient = flock(clients, LOCK_EX | LOCK_NB) != 0;
        if (hadClient && !hasClient)
            return;  // keeps the lock, so that a new client waits for the next server
        if (!hasClient) flock(clients, LOCK_UN);
        hadClient = hasClient;
    } while (sigtimedwait(&signals, nullptr, &pause) < 0);
}

void Serve(const fs::path& contentFolder, const fs::path& folder) {
    const sigset_t signals = BlockEndSignals();
    // For its owner alone: the world has the keys to every player's account.
    umask(077);
    fs::create_directories(folder);
    if (flock(OpenLock(folder / "server"), LOCK_EX | LOCK_NB) != 0)
        return fmt::print("A stand-in serves {} already.\n", folder.string());
    const fs::path settings = folder / "settings.json";
    fs::remove(settings);

    RegisterDataTypes();
    const GameContent content(contentFolder);
    for (const std::string& problem : content.Problems())
        fmt::print(stderr, "stand-in: {}\n", problem);

    Server server({.Settings = ReadClientSettings(contentFolder / "client"),
                   .Content = &content,
                   .DatabasePath = folder / "world.sqlite",
                   .Seed = Random().Next(),
                   .KeepsJournal = false});
    // A player has his rank among them before he has looked at the ranking.
    server.Run(0, SettleResidents);
    constexpr bool RemembersAll = false;
    const Collector collector(RemembersAll);
    LooseMap overrides = server.ClientOverrides();
    overrides.Set("AnalyticsCollectorUrl", collector.MessagesUrl());
    overrides.Set("SdkSettingsUrl", collector.SettingsUrl());
    WriteFile(settings, ToIndentedJson(overrides));
    WaitForEnd(signals, OpenLock(folder / "clients"));
    fs::remove(settings);
}

}  // namespace
}  // namespace StandIn

int main(int count, char** arguments) {
    if (count != 3) {
        fmt::print(stderr, "Usage: stand-in CONTENT FOLDER\n");
        return 2;
    }
    try {
        StandIn::Serve(arguments[1], arguments[2]);
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "stand-in: {}\n", failure.what());
        return 1;
    }
}
