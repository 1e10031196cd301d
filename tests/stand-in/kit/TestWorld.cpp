/*
 * Sets up a platform whose writable folders lie in a temporary folder while its data comes from
 * the project's client content, and steps the frame loop by hand. Waiting and passing time are
 * kept apart: one runs frames of length zero, the other a single long frame.
 */
#include "tests/stand-in/kit/TestWorld.h"

#include <thread>

#include "tests/kit/ProjectFolder.h"

namespace StandIn {

namespace {

std::filesystem::path ClientFolder() { return ProjectFolder() / "content/client"; }

Platform PlatformIn(const std::filesystem::path& folder) {
    Platform platform;
    platform.DataFolder = ClientFolder();
    platform.PersistentDataFolder = folder / "kept";
    platform.TemporaryCacheFolder = folder / "temporary";
    std::filesystem::create_directories(platform.PersistentDataFolder);
    std::filesystem::create_directories(platform.TemporaryCacheFolder);
    return platform;
}

}  // namespace

WorldOptions SampleWorld(const GameContent* content) {
    return {.Settings = ReadClientSettings(ClientFolder()), .Content = content};
}

// Folder is declared before Frames in the class, so its path exists when the platform is built
// from it.
TestWorld::TestWorld(WorldOptions options) : Frames(PlatformIn(Folder.Path())), Server(std::move(options)) {}

void TestWorld::Until(const std::function<bool()>& holds) {
    using namespace std::chrono_literals;
    const auto limit = std::chrono::steady_clock::now() + 60s;
    // The condition is tested before the limit, so one that already holds returns without running
    // a frame.
    while (!holds()) {
        if (std::chrono::steady_clock::now() > limit) throw TimeoutException();
        Frames.Step(0);
        std::this_thread::sleep_for(100us);
    }
}

void TestWorld::Pass(TimeSpan time) { Frames.Step(std::chrono::duration<double>(time).count()); }

}  // namespace StandIn
