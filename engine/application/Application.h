#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "engine/application/ApplicationOptions.h"

namespace Ostrel {

class PlatformClasses;
class PlatformObject;

class Application {
public:
    static constexpr std::string_view EngineVersion = "1.0.0";

    static const std::string& ProductName();
    static const std::string& Identifier();
    static const std::string& Version();

    static ApplicationOptions& Options();

    /// What came with the game; only read.
    static const std::string& DataPath();
    /// What the game keeps from run to run.
    static const std::string& PersistentDataPath();
    /// What the system may clear away at any time.
    static const std::string& TemporaryCachePath();

    /// Opens an address in the program that the user has for it.
    static void OpenLink(const std::string& url);
    /// The same for addresses from mail, servers and texts, which must not start just any program: all but
    /// "http" and "https" are logged instead. False when nothing was opened.
    static bool OpenWebLink(const std::string& url);

    /// The link by which the game was started or last called to the front. Whoever follows it clears it.
    static std::string& AbsoluteUrl();
    static Event<std::string>& DeepLinkActivated();
    static Event<>& LowMemory();

    /// The activity that shows the game on a phone, or none.
    static std::shared_ptr<PlatformObject> CurrentActivity();
    /// The classes of the phone's system, or none.
    static std::shared_ptr<PlatformClasses> Classes();

    /// For trying the crash reports.
    static void ForceCrash();

    /// Quits at the end of the frame.
    static void Quit();
};

}  // namespace Ostrel
