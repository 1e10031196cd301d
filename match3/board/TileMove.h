#pragma once

#include "match3/tiles/TilePtr.h"

namespace Brannoc {

/// A tile and the cell that it goes to.
struct TileMove {
    TilePtr Tile;
    Vector2Int NewCoordinates;
};

}  // namespace Brannoc
