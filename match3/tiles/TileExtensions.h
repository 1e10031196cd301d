#pragma once

#include "match3/tiles/BaseTile.h"

namespace Brannoc {

/// Tiles that come of a large match and do something when they are matched themselves.
constexpr bool IsSpecialTile(TileType type) noexcept {
    return type >= TileType::Horizontal && type <= TileType::Square;
}
inline bool IsSpecialTile(const BaseTile& tile) noexcept { return IsSpecialTile(tile.SpecialTypeIndex()); }

inline bool IsTargetTile(const BaseTile& tile) noexcept {
    return tile.SpecialTypeIndex() == TileType::Square;
}

}  // namespace Brannoc
