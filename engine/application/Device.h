#pragma once

#include <string>

#include "engine/application/SystemLanguage.h"

namespace Ostrel {

enum class RuntimePlatform {
    MacOsEditor,
    MacOsPlayer,
    WindowsPlayer,
    WindowsEditor,
    IPhonePlayer,
    Android,
    LinuxPlayer,
    LinuxEditor
};

enum class DeviceType { Unknown, Handheld, Console, Desktop };

/// The facts of the device that the game runs on. The defaults are what tests see.
struct Device {
    /// This machine. Its id is made once and kept in the folder, so it tells nothing of the machine itself.
    static Device Desktop(const std::string& persistentDataFolder);

    SystemLanguage Language() const noexcept { return LanguageOfLocale(Locale); }
    /// As in "CH"; empty when the locale names none.
    std::string Country() const;

    RuntimePlatform Runtime = RuntimePlatform::LinuxPlayer;
    DeviceType Type = DeviceType::Desktop;
    /// The same from run to run.
    std::string UniqueId = "0123456789abcdef0123456789abcdef";
    std::string Model = "PC";
    std::string OperatingSystem = "Linux";
    /// Of the display; 0 when it isn't known.
    float Dpi = 0;
    std::string GraphicsDeviceName = "Software";
    std::string Locale = "en_US";
    bool SupportsAstc = true;
};

}  // namespace Ostrel
