#pragma once

#include "match3/rules/IGridCollapser.h"

namespace Brannoc {

/// Tiles fall straight down, past those that can't move.
class StandardGridCollapser final : public IGridCollapser {
public:
    void CollapseGrid(const TileGrid& grid, std::vector<TileMove>& moves) const override;
};

}  // namespace Brannoc
