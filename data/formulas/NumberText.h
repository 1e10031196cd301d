#pragma once

#include <optional>
#include <string_view>

#include "core/Namespaces.h"

// Numbers that stand as text in the design data. Some of it is read more narrowly than by `TryParse<double>`.

namespace Havrel {

/// Without an exponent, and with the sign before or after the digits: "1,234.5-".
std::optional<double> ReadDecimal(std::string_view text);

/// With an exponent, but without commas between the digits: "-1.5e3".
std::optional<double> ReadFloat(std::string_view text);

}  // namespace Havrel
