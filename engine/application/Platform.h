#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/application/Device.h"

namespace Ostrel {

class PlatformClasses;
class PlatformObject;
enum class InternetReachability;

/// What the machine offers to the game. A test names what it needs and leaves out the rest.
struct Platform {
    /// The folders of a desktop user, and the browser.
    static Platform Desktop(const std::string& product);
    /// The same with all that the game keeps in one folder: another player on this machine.
    static Platform Desktop(const std::string& product, const std::string& folder);

    std::string ProductName = "Game";
    std::string Identifier = "test.game";
    std::string Version = "1.0.0";
    /// The link by which the game was started, if any.
    std::string LaunchAddress;
    Ostrel::Device Device;

    /// Comes with the game and is only read.
    std::string DataFolder;
    /// Without it, stored settings last only as long as the frame loop.
    std::string PersistentDataFolder;
    std::string TemporaryCacheFolder;

    std::function<void(const std::string& url)> OpenLink;

    /// What `GlobalRandom` begins with. Each test draws the same unless it asks for something else.
    std::uint32_t RandomSeed = 0;

    int SystemMemorySize = 0;
    int GraphicsMemorySize = 0;
    std::function<Ostrel::InternetReachability()> InternetReachability;

    /// The activity that shows the game on a phone.
    std::shared_ptr<PlatformObject> Activity;
    std::shared_ptr<PlatformClasses> Classes;

    /// Whether a host's name can be looked up. It may take long, and is called from any thread. Without it,
    /// none can.
    std::function<bool(const std::string& host)> ResolveHost;
    /// Ends the process as a crash would.
    std::function<void()> Crash;
};

}  // namespace Ostrel
