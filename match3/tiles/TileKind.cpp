/*
 * Defines the kinds of tiles and what each hits when it is matched. Tiles point to these shared
 * constants instead of holding the traits themselves. An effect only appends tiles to a list and
 * leaves the grid as it is; StandardMatchProcessor follows the hits from there, so chains need no
 * care here.
 */
#include "match3/tiles/TileKind.h"

#include <array>

#include "match3/board/TileGrid.h"

namespace Brannoc {
namespace {

using Hits = std::vector<TilePtr>;

void AddHit(const TileGrid& grid, Vector2Int at, Hits& hits) {
    // The bounds have to be checked before the cell is read. Empty cells give no hit, but tiles
    // that can't move do.
    if (grid.CoordinatesAreValid(at) && grid[at]) hits.push_back(grid[at]);
}

/// Hits the cells at fixed distances.
template <const auto& Offsets>
void HitAround(const BaseTile& tile, const TileGrid& grid, Hits& hits) {
    // Offsets that leave the board are dropped: in the corner (0, 0), AllAround hits three tiles
    // at most.
    for (const Vector2Int offset : Offsets)
        AddHit(grid, tile.Coordinates() + offset, hits);
}

constexpr std::array<Vector2Int, 4> TwoToEachSide{{{-2, 0}, {-1, 0}, {1, 0}, {2, 0}}};
constexpr std::array<Vector2Int, 4> TwoUpAndDown{{{0, -2}, {0, -1}, {0, 1}, {0, 2}}};
constexpr std::array<Vector2Int, 4> Neighbours{{{-1, 0}, {0, -1}, {0, 1}, {1, 0}}};
constexpr std::array<Vector2Int, 8> AllAround{
    {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1}, {0, 1}, {1, -1}, {1, 0}, {1, 1}}};

/// Hits a whole line, first away from the board's origin, then towards it.
template <int X, int Y>
void HitLine(const BaseTile& tile, const TileGrid& grid, Hits& hits) {
    constexpr Vector2Int step{X, Y};
    // Starts one step away, so the tile doesn't hit itself, and goes on past empty cells up to the
    // edge. In a full row of five, a tile at x 2 hits 3, 4, 1 and 0.
    for (Vector2Int at = tile.Coordinates() + step; grid.CoordinatesAreValid(at); at = at + step)
        AddHit(grid, at, hits);
    for (Vector2Int at = tile.Coordinates() - step; grid.CoordinatesAreValid(at); at = at - step)
        AddHit(grid, at, hits);
}

void HitOwnColor(const BaseTile& tile, const TileGrid& grid, Hits& hits) {
    // The tile finds itself too. That does no harm to the chain, because StandardMatchProcessor
    // stops at a tile that it has reached in an earlier wave.
    for (const TilePtr& other : grid.Tiles())
        if (other && other->TypeIndex() == tile.TypeIndex()) hits.push_back(other);
}

// `addHits` may be null: BaseTile asks before it calls, and the tile still counts as one with an
// effect.
constexpr TileKind Special(std::string_view name, TileType type, decltype(TileKind::AddHits) addHits) {
    return {.Name = name, .SpecialType = type, .HasEffect = true, .TapToTrigger = true, .AddHits = addHits};
}

}  // namespace

// Tiles keep plain pointers to their kinds, so these must outlive every tile. `constinit` has them
// ready before any code runs, whatever the order in which files are initialised.
constinit const TileKind DefaultTile{.Name = "DefaultTile"};
constinit const TileKind NotATile{.Name = "NotATile", .CanMove = false, .CanBeMatched = false};

constinit const TileKind RowTile = Special("RowTile", TileType{1}, HitLine<1, 0>);
constinit const TileKind ColumnTile = Special("ColumnTile", TileType{2}, HitLine<0, 1>);
constinit const TileKind BombTile = Special("BombTile", TileType{3}, HitAround<AllAround>);

// Hits across although it is earned by four tiles up and down; VerticalTile is the reverse.
constinit const TileKind HorizontalTile =
    Special("HorizontalTile", TileType::Horizontal, HitAround<TwoToEachSide>);
constinit const TileKind VerticalTile = Special("VerticalTile", TileType::Vertical, HitAround<TwoUpAndDown>);
constinit const TileKind CrossTile = Special("CrossTile", TileType::Cross, HitAround<Neighbours>);
constinit const TileKind ColorMatchTile = Special("ColorMatchTile", TileType::Color, HitOwnColor);
// What it hits isn't on the board: it homes in on an enemy.
constinit const TileKind TargetTile = Special("TargetTile", TileType::Square, nullptr);

constinit const TileKind MirethraTile{.Name = "MirethraTile", .SpecialType = TileType::Mirethra};
// Matches by colour only until it is cloned: a shuffle, for one, puts a clone without colour in
// its place.
constinit const TileKind IntelTile{
    .Name = "IntelTile", .SpecialType = TileType::Intel, .LosesColorWhenCloned = true};
constinit const TileKind DummyTile{
    .Name = "DummyTile", .SpecialType = TileType::Dummy, .LosesColorWhenCloned = true};
constinit const TileKind MorvokhTile{.Name = "MorvokhTile",
                                     .SpecialType = TileType::Morvokh,
                                     .CanMatchWithOtherType = false,
                                     .LosesColorWhenCloned = true};

// Names each type without a `default`, so that compilers can warn when a new one is left out.
// Plain tiles and values without a name end up as DefaultTile.
const TileKind& KindOf(TileType specialType) {
    switch (specialType) {
        case TileType::Horizontal:
            return HorizontalTile;
        case TileType::Vertical:
            return VerticalTile;
        case TileType::Cross:
            return CrossTile;
        case TileType::Color:
            return ColorMatchTile;
        case TileType::Square:
            return TargetTile;
        case TileType::Mirethra:
            return MirethraTile;
        case TileType::Intel:
            return IntelTile;
        case TileType::Dummy:
            return DummyTile;
        case TileType::Morvokh:
            return MorvokhTile;
        case TileType::None:
        case TileType::Base:
            break;
    }
    return DefaultTile;
}

}  // namespace Brannoc
