#pragma once

#include <vector>

#include "match3/board/TileHits.h"
#include "support/collections/OrderedSet.h"

namespace Brannoc {

/// What becomes of the tiles of a match.
struct ProcessorResults {
    OrderedSet<TilePtr> MatchedTiles;
    std::vector<TilePtr> RemovedTiles;
    /// New tiles, each to take the place of the one that stands in its cell.
    std::vector<TilePtr> ModifedTiles;
    /// How many hits away each tile is from those that matched by themselves.
    OrderedDictionary<TilePtr, int> TileMatchWaves;
    TileHits AdditionalMatches;

    void Clear() noexcept {
        MatchedTiles.clear();
        RemovedTiles.clear();
        ModifedTiles.clear();
        TileMatchWaves.clear();
        AdditionalMatches.Clear();
    }
};

}  // namespace Brannoc
