#pragma once

#include "match3/board/TileGrid.h"
#include "match3/rules/IGridResolver.h"

namespace Brannoc {

/// A cell that needs a tile, and what stands around it so far.
struct EmptyCell {
    const TileGrid& Grid;
    Vector2Int At;
    const IGridResolver& Resolver;
    /// A new board starts without a match that is ready-made.
    bool IsOnNewGrid;

    bool WouldMatch(const BaseTile& tile) const { return Resolver.TileCreatesMatch(Grid, tile, At, true); }
};

}  // namespace Brannoc
