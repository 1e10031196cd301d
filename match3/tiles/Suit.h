#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Brannoc {

/// Tiles go together in a match when they are of the same suit. Tiles that can't be matched have none.
enum class Suit : std::uint8_t { None };

}  // namespace Brannoc
