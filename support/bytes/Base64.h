#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Standard Base64 with padding, in one piece.
std::string ToBase64(std::span<const std::byte> bytes);

/// White space doesn't count. Throws a FormatException when the text is no Base64.
std::vector<std::byte> FromBase64(std::string_view text);

}  // namespace Ovrin
