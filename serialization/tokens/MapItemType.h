#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ovrin {

/// What a map item is to its pair.
enum class MapItemType : std::uint32_t { Key, Value };

}  // namespace Ovrin
