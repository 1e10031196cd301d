/*
 * Maps the engine's runtime platforms to the asset service's keys and checks whether a given text
 * is such a key. The current platform's key comes from the same mapping, with an exception in
 * place of an empty result.
 */
#include "backend/services/manifest/PlatformHelper.h"

#include <algorithm>
#include <array>

#include "core/errors/Errors.h"
#include "engine/application/SystemInfo.h"

namespace Ovrin::Assets::PlatformHelper {

// Compares whole texts with case, so "IOS" passes and "iOS" doesn't. A new key has to be added to
// this array as well.
bool IsValidKey(std::string_view platformKey) {
    constexpr std::array keys{Windows, Android, AndroidPVR, AndroidTegra, AndroidAdreno, iOS, MacOS, Linux};
    return std::ranges::find(keys, platformKey) != keys.end();
}

std::optional<std::string_view> GetKeyForRuntimePlatform(Ostrel::RuntimePlatform platform) {
    using Ostrel::RuntimePlatform;
    switch (platform) {
        case RuntimePlatform::WindowsPlayer:
        case RuntimePlatform::WindowsEditor:
            return Windows;
        case RuntimePlatform::MacOsPlayer:
        case RuntimePlatform::MacOsEditor:
            return MacOS;
        case RuntimePlatform::LinuxPlayer:
        case RuntimePlatform::LinuxEditor:
            return Linux;
        // Android devices get the baseline key; the other three Android keys are valid but don't
        // come from this mapping.
        case RuntimePlatform::Android:
            return Android;
        case RuntimePlatform::IPhonePlayer:
            return iOS;
    }
    return std::nullopt;
}

std::string_view GetKeyForCurrentRuntimePlatform() {
    if (const auto key = GetKeyForRuntimePlatform(Ostrel::SystemInfo::Device().Runtime)) return *key;
    throw InvalidOperationException("Cannot determine platform key from current runtime platform.");
}

}  // namespace Ovrin::Assets::PlatformHelper
