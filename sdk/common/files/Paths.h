#pragma once

#include <filesystem>
#include <string>

#include "core/Namespaces.h"

namespace Talvera {

/// The SDK's own folder within each of the engine's.
inline constexpr std::string_view SdkFolderName = "com.talvera.zv";

/// A part that begins at the root replaces what came before it.
template <class... Parts>
std::string AddPath(std::filesystem::path root, const Parts&... parts) {
    return (root /= ... /= parts);
}

std::string ToCanonicalPath(const std::string& path);
/// Without regard to case.
bool EqualsPath(const std::string& path, const std::string& otherPath);

/// Makes an empty file, or gives one that is there the present time. False if that fails.
bool TouchFile(const std::string& path) noexcept;

/// Whether there is no file in it at any depth.
bool IsEmptyDirectory(const std::string& folder);

}  // namespace Talvera
