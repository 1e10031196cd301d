#pragma once

#include <vector>

#include "match3/board/TileMove.h"

namespace Brannoc {

class TileGrid;

/// Lets tiles fall into empty cells.
class IGridCollapser {
public:
    virtual ~IGridCollapser() = default;

    /// Lists the moves, to be made in this order: one may go where an earlier one has left.
    virtual void CollapseGrid(const TileGrid& grid, std::vector<TileMove>& moves) const = 0;
};

}  // namespace Brannoc
