#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <vector>

namespace Ovrin::Assets::HashHelper {

/// Two upper-case hexadecimal digits for each byte.
std::string ConvertToString(std::span<const std::byte> hash);

/// Takes either case, and nothing but digits.
std::vector<std::byte> ConvertFromString(std::string_view text);

}  // namespace Ovrin::Assets::HashHelper
