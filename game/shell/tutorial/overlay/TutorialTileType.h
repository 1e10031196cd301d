#pragma once

#include <bitset>

#include "data/constants/GameConstants.h"

namespace Havrel {

/// A piece of the dark layer over the board. The dark ones are named for where they touch the hole.
enum class TutorialTileType {
    Full,
    HoleArrow,
    Hole,
    Middle,
    FlatLeft,
    FlatRight,
    FlatTop,
    FlatBottom,
    EndLeft,
    EndRight,
    EndTop,
    EndBottom,
    CornerTopLeft,
    CornerTopRight,
    CornerBottomLeft,
    CornerBottomRight,
    OutCornerTopLeft,
    OutCornerTopRight,
    OutCornerBottomLeft,
    OutCornerBottomRight
};

/// Row by row, from the top.
using BoardCells = std::bitset<GameConstants::GridRows * GameConstants::GridColumns>;

/// The piece for a cell outside the hole.
TutorialTileType GetDarkTile(int cell, const BoardCells& hole);

}  // namespace Havrel
