/*
 * Makes clones and replacements of a tile through its own pool, and describes it as text.
 */
#include "match3/tiles/BaseTile.h"

#include <fmt/format.h>

#include "match3/tiles/TilePtr.h"

namespace Brannoc {

TilePtr BaseTile::Clone() const { return Clone(_coordinates); }

TilePtr BaseTile::Clone(Vector2Int coordinates) const {
    // The loss is for good, since a clone of the clone has no colour to pass on.
    const ColorType color = _kind->LosesColorWhenCloned ? ColorType::NoColor : _color;
    return _pool->Make(*_kind, _uid, color, _specialType, coordinates);
}

// Unlike Clone, this takes the colour as given, whatever the kind; only the cell is kept.
TilePtr BaseTile::Replacement(const TileKind& kind, int uid, ColorType color, TileType specialType) const {
    return _pool->Make(kind, uid, color, specialType, _coordinates);
}

std::string BaseTile::ToString() const {
    return fmt::format("{}: Uid:{} [{}, {}] -> t:{} | st: {}", _kind->Name, _uid, _coordinates.X,
                       _coordinates.Y, static_cast<int>(_color), static_cast<int>(_specialType));
}

}  // namespace Brannoc
