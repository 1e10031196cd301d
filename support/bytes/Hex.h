#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Two lower-case digits for each byte.
std::string ToHex(std::span<const std::byte> bytes);

/// Takes either case, and white space between the bytes. Throws a FormatException for anything else.
std::vector<std::byte> FromHex(std::string_view text);

}  // namespace Ovrin
