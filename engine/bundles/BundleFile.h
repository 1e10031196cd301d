#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// One asset as a bundle's file has it.
struct BundleLine {
    std::string Name;
    std::string Kind;
    std::string Recipe;
};

/// Reads lines of a name, a kind and a recipe. An indented line goes on with the recipe above, one that
/// begins with `#` is a comment. Anything else is a `FormatException`.
std::vector<BundleLine> ReadBundleText(std::string_view text);

/// Reads such a file, or a folder: its files that end in ".assets" are read one after the other, and every
/// other file is a text of that name. None when nothing is there.
std::optional<std::vector<BundleLine>> ReadBundle(const std::string& path);

}  // namespace Ostrel
