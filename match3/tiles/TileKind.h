#pragma once

#include <string_view>
#include <vector>

#include "data/ColorType.h"
#include "data/TileType.h"

namespace Brannoc {

using Havrel::ColorType;
using Havrel::TileType;

class BaseTile;
class TileGrid;
class TilePtr;

/// What sets one kind of tile apart from the others. A tile never changes its kind: another one takes its
/// place.
struct TileKind {
    std::string_view Name;
    /// What a tile of this kind carries unless it is told otherwise.
    TileType SpecialType = TileType::None;
    /// It hits other tiles when it is matched.
    bool HasEffect = false;
    /// The player can fire it by tapping it.
    bool TapToTrigger = false;
    bool CanMove = true;
    bool CanBeMatched = true;
    bool RemovedWhenMatched = true;
    /// False: it matches only tiles of its own special type.
    bool CanMatchWithOtherType = true;
    /// Its clones have no colour, whatever colour it was made with.
    bool LosesColorWhenCloned = false;
    /// Adds the tiles that it hits; without one it hits none.
    void (*AddHits)(const BaseTile& tile, const TileGrid& grid, std::vector<TilePtr>& hits) = nullptr;
};

extern const TileKind DefaultTile;
extern const TileKind NotATile;

// Made by the standard processor alone, which numbers special types in its own way.
extern const TileKind RowTile;
extern const TileKind ColumnTile;
extern const TileKind BombTile;

extern const TileKind HorizontalTile;
extern const TileKind VerticalTile;
extern const TileKind CrossTile;
extern const TileKind ColorMatchTile;
extern const TileKind TargetTile;

extern const TileKind MirethraTile;
extern const TileKind IntelTile;
extern const TileKind DummyTile;
extern const TileKind MorvokhTile;

/// The kind that bears a special type in the game.
const TileKind& KindOf(TileType specialType);

}  // namespace Brannoc
