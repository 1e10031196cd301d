#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

/// Where the build found the fonts. They are read by file, so that what else a machine has changes nothing.
namespace Ostrel::FontFiles {

/// In a cut such as "Regular" or "BoldItalic".
std::string Text(std::string_view cut);
std::string Icons();

}  // namespace Ostrel::FontFiles
