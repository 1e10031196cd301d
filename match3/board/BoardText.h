#pragma once

#include <string>
#include <string_view>

#include "match3/board/TileGrid.h"

namespace Brannoc {

class MatchData;

// Boards as diagrams, for people to read and for tests to write. The highest row comes first, so that tiles
// fall down the page. Each tile is the first letter of its colour, `N` without one, with a mark for its
// special type:
//
//     B  G  R- Y  P      - horizontal   | vertical   + cross    * colour   # square
//     R  R* G  Nv .      m Mirethra     i Intel      d Dummy    v Morvokh
//
// An empty cell is a point.

std::string ToText(const TileGrid& grid);

/// One diagram for each kind of thing that happened, with the tiles that it happened to.
std::string ToText(const MatchData& matchData);

/// Reads a diagram. The tiles are numbered from `firstUid` on, column by column.
TileGrid ParseTileGrid(std::string_view text, int firstUid = 0);

}  // namespace Brannoc
