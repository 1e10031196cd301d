#pragma once

#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

class PlatformObject;

class Application {
public:
    /// What came with the game; only read.
    static const std::string& DataPath();
    /// What the game keeps from run to run.
    static const std::string& PersistentDataPath();
    /// What the system may clear away at any time.
    static const std::string& TemporaryCachePath();

    /// Opens an address in the program that the user has for it.
    static void OpenLink(const std::string& url);

    /// The activity that shows the game on a phone, or none.
    static std::shared_ptr<PlatformObject> CurrentActivity();

    /// Quits at the end of the frame.
    static void Quit();
};

}  // namespace Ostrel
