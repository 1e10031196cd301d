#pragma once

#include <span>

#include "match3/board/PackedLists.h"
#include "match3/tiles/TilePtr.h"

namespace Brannoc {

/// Tiles that match together. A group that was merged holds the tiles twice that its parts shared.
using TileGroup = std::span<TilePtr>;
using TileGroups = PackedLists<TilePtr>;

}  // namespace Brannoc
