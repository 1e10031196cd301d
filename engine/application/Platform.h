#pragma once

#include <functional>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

/// What the machine offers to the game. A test names what it needs and leaves out the rest.
struct Platform {
    /// Comes with the game and is only read.
    std::string DataFolder;
    /// Without it, stored settings last only as long as the frame loop.
    std::string PersistentDataFolder;
    std::string TemporaryCacheFolder;
    std::function<void(const std::string& url)> OpenLink;

    /// The folders of a desktop user, and the browser.
    static Platform Desktop(const std::string& product);
};

}  // namespace Ostrel
