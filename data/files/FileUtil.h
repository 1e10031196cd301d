#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// Reads whole files that came with the game. On some devices they lie in a package, which only web requests
/// reach: a path with "://" in it is fetched, and the caller blocks until that is done.
class FileUtil {
public:
    /// Where a file that came with the game is.
    static std::string FromStreamingAssets(const std::string& path);

    /// None when there is no such file or it can't be fetched.
    static std::optional<std::string> GetFileText(const std::string& path);
    static std::optional<std::string> GetFileData(const std::string& path);
};

}  // namespace Havrel
