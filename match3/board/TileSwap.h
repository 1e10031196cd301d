#pragma once

#include "match3/board/Vector2Int.h"

namespace Brannoc {

/// A move of the player: from the cell of the tile that was dragged to the one it was dragged to. A tap has
/// the tapped cell in both.
struct TileSwap {
    Vector2Int FromCoord;
    Vector2Int ToCoord;

    friend constexpr bool operator==(const TileSwap&, const TileSwap&) noexcept = default;
};

}  // namespace Brannoc
