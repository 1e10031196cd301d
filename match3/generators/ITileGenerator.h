#pragma once

#include <vector>

#include "match3/board/TileGrid.h"
#include "support/random/Random.h"

namespace Brannoc {

class IGridResolver;

/// Makes the tiles that fill a board. They come listed, each with the cell that it is meant for; the board
/// itself stays as it is.
class ITileGenerator {
public:
    virtual ~ITileGenerator() = default;

    /// Fills a new board, without any match that is ready-made.
    virtual void GenerateFullGrid(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                                  std::vector<TilePtr>& tiles) = 0;
    /// Puts clones of the board's tiles in random order.
    virtual void ShuffleGrid(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                             std::vector<TilePtr>& tiles) = 0;
    /// Fills the cells that have become empty.
    virtual void GenerateNewTiles(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                                  std::vector<TilePtr>& tiles) = 0;
};

}  // namespace Brannoc
