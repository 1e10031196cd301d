/*
 * Goes up each column and sends every tile that can move to the lowest place left for it.
 */
#include "match3/rules/StandardGridCollapser.h"

#include "match3/board/TileGrid.h"

namespace Brannoc {

void StandardGridCollapser::CollapseGrid(const TileGrid& grid, std::vector<TileMove>& moves) const {
    moves.clear();
    const auto canMove = [](const TilePtr& tile) { return tile && tile->CanMove(); };
    for (int x = 0; x < grid.Width(); ++x) {
        const auto column = grid.Column(x);
        int ground = 0;
        for (int y = 0; y < grid.Height(); ++y) {
            if (!canMove(column[y])) continue;
            // Stops at `y` at the latest, as the tile there can move. With A, an empty cell, a
            // fixed tile and B from the bottom up, B goes from 3 to 1.
            while (column[ground] && !canMove(column[ground]))
                ++ground;
            if (ground != y) moves.push_back({column[y], {x, ground}});
            ++ground;
        }
    }
}

}  // namespace Brannoc
