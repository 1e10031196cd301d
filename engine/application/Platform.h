#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

class PlatformObject;
enum class InternetReachability;

/// What the machine offers to the game. A test names what it needs and leaves out the rest.
struct Platform {
    /// The folders of a desktop user, and the browser.
    static Platform Desktop(const std::string& product);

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
};

}  // namespace Ostrel
