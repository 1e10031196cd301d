/*
 * Answers questions about the platform from the engine's SystemInfo. Platform and OperatingSystem
 * look up the current row of Runtimes on each call, and Language goes through ToLanguage.
 * ToSystemLanguage searches by means of ToLanguage, so there is no second table to keep in step.
 */
#include "backend/core/platform/AgnosticPlatformInformation.h"

#include <algorithm>
#include <array>

#include "core/errors/Errors.h"
#include "engine/application/SystemInfo.h"

namespace OvrinNet {

namespace {

struct Runtime {
    RuntimePlatform Engine;
    PlatformKind Kind;
    OperatingSystem System;
};

constexpr std::array Runtimes{
    Runtime{RuntimePlatform::MacOsEditor, PlatformKind::Editor, OperatingSystem::macOS},
    Runtime{RuntimePlatform::MacOsPlayer, PlatformKind::Player, OperatingSystem::macOS},
    Runtime{RuntimePlatform::WindowsPlayer, PlatformKind::Player, OperatingSystem::Windows},
    Runtime{RuntimePlatform::WindowsEditor, PlatformKind::Editor, OperatingSystem::Windows},
    Runtime{RuntimePlatform::IPhonePlayer, PlatformKind::Player, OperatingSystem::iOS},
    Runtime{RuntimePlatform::Android, PlatformKind::Player, OperatingSystem::Android},
    Runtime{RuntimePlatform::LinuxPlayer, PlatformKind::Player, OperatingSystem::Linux},
    Runtime{RuntimePlatform::LinuxEditor, PlatformKind::Editor, OperatingSystem::Linux},
};

// A runtime without a row throws, so a new engine platform needs its row in Runtimes first.
const Runtime& CurrentRuntime() {
    const auto found = std::ranges::find(Runtimes, SystemInfo::Device().Runtime, &Runtime::Engine);
    if (found == Runtimes.end()) throw ArgumentOutOfRangeException("platform");
    return *found;
}

}  // namespace

PlatformKind AgnosticPlatformInformation::Platform() const { return CurrentRuntime().Kind; }
OperatingSystem AgnosticPlatformInformation::OperatingSystem() const { return CurrentRuntime().System; }
Language AgnosticPlatformInformation::Language() const { return ToLanguage(SystemInfo::Device().Language()); }

// Languages are matched by name, so both enumerations have to spell them alike. SerboCroatian gets
// a fixed partner instead.
Language ToLanguage(SystemLanguage language) {
    if (language == SystemLanguage::SerboCroatian) return Language::Croatian;
    return LanguageHelper::FromName(ToString(language)).value_or(Language::English);
}

// Tries the numbers from 0 up to Unknown, which is left out, and takes the first that ToLanguage
// maps to the language.
SystemLanguage ToSystemLanguage(Language language) {
    for (int number = 0; number < static_cast<int>(SystemLanguage::Unknown); ++number)
        if (ToLanguage(static_cast<SystemLanguage>(number)) == language)
            return static_cast<SystemLanguage>(number);
    return SystemLanguage::English;
}

}  // namespace OvrinNet
