#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

// Upper and lower case, character by character and the same on every device whatever its language. Bytes that
// are no valid text stay as they are.

namespace Ovrin {

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
std::string ToLowerFirstChar(std::string_view text);

bool EqualsIgnoreCase(std::string_view left, std::string_view right);
bool StartsWithIgnoreCase(std::string_view text, std::string_view start);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);

/// For keys whose case doesn't count: `OrderedDictionary<std::string, T, IgnoreCase>`.
struct IgnoreCase {
    using Lookup = std::string_view;
    static std::size_t Hash(std::string_view key);
    static bool Equal(std::string_view left, std::string_view right) { return EqualsIgnoreCase(left, right); }
};

}  // namespace Ovrin
