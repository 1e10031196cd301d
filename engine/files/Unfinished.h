#pragma once

#include <filesystem>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

// While a file is written it has a hidden name beside its own. A crash may leave it there.

inline std::string UnfinishedPath(const std::filesystem::path& path) {
    return path.parent_path() / ("." + path.filename().string() + ".new");
}

inline bool IsUnfinished(const std::string& name) { return name.starts_with('.') && name.ends_with(".new"); }

}  // namespace Ostrel
