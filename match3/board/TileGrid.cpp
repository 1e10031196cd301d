/*
 * Keeps a board's tiles in one array and their suits in a second, bordered one for searches.
 * `Place` and `Take` update both for a cell, and `Swap` is built on them, which keeps the arrays
 * in step. Copying makes new tiles, while `ShowTilesOf` shares those of the other board.
 */
#include "match3/board/TileGrid.h"

#include <algorithm>

#include "core/errors/Errors.h"

namespace Brannoc {

TileGrid::TileGrid(int width, int height) : _width(width), _height(height) {
    if (width < 0) throw ArgumentOutOfRangeException("width");
    if (height < 0) throw ArgumentOutOfRangeException("height");
    _cells.resize(static_cast<std::size_t>(width) * height);
    _suits.resize(static_cast<std::size_t>(width + 2 * Border) * SuitsPerColumn(), Suit::None);
}

TileGrid::TileGrid(const TileGrid& other) : TileGrid(other._width, other._height) { *this = other; }

TileGrid& TileGrid::operator=(const TileGrid& other) {
    if (this == &other) return *this;
    Clear();
    _width = other._width;
    _height = other._height;
    _suits = other._suits;
    _cells.resize(other._cells.size());
    std::ranges::transform(other._cells, _cells.begin(), [this](const TilePtr& tile) {
        return tile ? MakeTile(tile->Kind(), tile->Uid(), tile->TypeIndex(), tile->SpecialTypeIndex(),
                               tile->Coordinates())
                    : TilePtr();
    });
    return *this;
}

bool TileGrid::TilesAreNeighbour(const BaseTile& left, const BaseTile& right) noexcept {
    return (left.Coordinates() - right.Coordinates()).Magnitude() == 1;
}

// The corners may come in either order: from {3, 0} to {1, 2} gives columns 1 and 2, rows 0 and 1.
// A cell off the board throws.
std::vector<TilePtr> TileGrid::GetRange(Vector2Int from, Vector2Int to) const {
    std::vector<TilePtr> range;
    const auto [left, right] = std::minmax(from.X, to.X);
    const auto [bottom, top] = std::minmax(from.Y, to.Y);
    for (int x = left; x < right; ++x)
        for (int y = bottom; y < top; ++y)
            range.push_back((*this)[{x, y}]);
    return range;
}

void TileGrid::Place(TilePtr tile, Vector2Int at) {
    // Looked up first, so that a cell off the board throws before the tile is changed. The tile
    // must not be null.
    TilePtr& cell = _cells[IndexOf(at)];
    tile._tile->_coordinates = at;
    _suits[SuitIndexOf(at)] = tile->Suit();
    cell = std::move(tile);
}

TilePtr TileGrid::Take(Vector2Int at) {
    TilePtr tile = std::move(_cells[IndexOf(at)]);
    _suits[SuitIndexOf(at)] = Suit::None;
    return tile;
}

void TileGrid::Swap(const TileSwap& swap) {
    // The cells must differ and both hold a tile, since `Place` reads the tile that it gets.
    TilePtr from = Take(swap.FromCoord);
    Place(Take(swap.ToCoord), swap.FromCoord);
    Place(std::move(from), swap.ToCoord);
}

void TileGrid::Clear() noexcept {
    std::ranges::fill(_cells, nullptr);
    std::ranges::fill(_suits, Suit::None);
}

void TileGrid::ShowTilesOf(const TileGrid& other) {
    _width = other._width;
    _height = other._height;
    // The pointers are shared, so `Place` here would also change the coordinates that the other
    // board's tiles report.
    _cells = other._cells;
    _suits = other._suits;
}

void TileGrid::ThrowOutOfRange() { throw IndexOutOfRangeException(); }

}  // namespace Brannoc
