#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

/// The whole file. None when there is no such file; one that can't be read is an `IOException`.
std::optional<std::string> ReadFile(const std::string& path);

}  // namespace Ostrel
