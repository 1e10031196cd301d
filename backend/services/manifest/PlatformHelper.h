/*
 * Holds the platform keys and the functions that choose and check them. The keys view string
 * literals, so the views returned from here stay valid for the whole run.
 */
#pragma once

#include <optional>
#include <string_view>

#include "engine/application/Device.h"

// The keys by which the asset service tells platforms apart.

namespace Ovrin::Assets::PlatformHelper {

inline constexpr std::string_view Windows = "PCWIN32";
inline constexpr std::string_view Android = "ANDROIDBASELINE";
inline constexpr std::string_view AndroidPVR = "ANDROIDPVR";
inline constexpr std::string_view AndroidTegra = "ANDROIDTEGRA";
inline constexpr std::string_view AndroidAdreno = "ANDROIDADRENO";
inline constexpr std::string_view iOS = "IOS";
inline constexpr std::string_view MacOS = "MACOS";
inline constexpr std::string_view Linux = "LINUX";

bool IsValidKey(std::string_view platformKey);
// Gives nullopt for a platform without a key, where GetKeyForCurrentRuntimePlatform throws.
std::optional<std::string_view> GetKeyForRuntimePlatform(Ostrel::RuntimePlatform platform);
std::string_view GetKeyForCurrentRuntimePlatform();

}  // namespace Ovrin::Assets::PlatformHelper
