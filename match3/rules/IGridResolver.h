#pragma once

#include "match3/board/TileGrid.h"
#include "match3/rules/TileGroups.h"

namespace Brannoc {

/// Decides what counts as a match.
class IGridResolver {
public:
    virtual ~IGridResolver() = default;

    /// Finds all groups of tiles that match. They may overlap.
    virtual void ResolveGrid(const TileGrid& grid, TileGroups& groups) const = 0;

    /// Whether exchanging two neighbours would make a match.
    virtual bool SwapCreatesMatch(const TileGrid& grid, const TileSwap& swap) const = 0;

    /// Whether a tile would complete a match if it stood in that cell. While a board is filled cell by cell,
    /// only those already filled count: `backwardsOnly`.
    virtual bool TileCreatesMatch(const TileGrid& grid, const BaseTile& tile, Vector2Int at,
                                  bool backwardsOnly = false) const = 0;

    /// How many tiles the runs through a tile hold, those across and those up and down.
    virtual int GetTileInitialMatchCount(const TileGrid& grid, const BaseTile& tile) const = 0;
};

}  // namespace Brannoc
