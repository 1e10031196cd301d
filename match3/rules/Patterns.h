#pragma once

#include "match3/rules/TileGroups.h"

namespace Brannoc {

/// The special type that the shape of a group earns, `Base` if none.
TileType FindPattern(TileGroup group);

}  // namespace Brannoc
