#pragma once

#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// The paths of the files directly in the folder, in the order of their names. What a crash has left
/// unfinished is no file. Empty when there is no such folder; one that can't be read is an `IOException`.
std::vector<std::string> ListFiles(const std::string& folder);

}  // namespace Ostrel
