#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// Draws the screen into `build/pictures/<name>.png` for people to look at, and tells the file.
std::string SaveScreenPicture(std::string_view name);

}  // namespace Ostrel
