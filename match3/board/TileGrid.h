#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "match3/board/TileSwap.h"
#include "match3/tiles/TilePtr.h"

namespace Brannoc {

/// A board of columns and rows. Tiles fall towards row 0; new ones appear in the highest rows.
///
/// To try something out, copy the board: the copy has tiles of its own, with the same uids. Assigning to a
/// copy that is kept at hand allocates nothing.
class TileGrid {
public:
    TileGrid(int width, int height);
    TileGrid(const TileGrid& other);
    TileGrid(TileGrid&&) noexcept = default;
    TileGrid& operator=(const TileGrid& other);
    TileGrid& operator=(TileGrid&&) noexcept = default;

    int Width() const noexcept { return _width; }
    int Height() const noexcept { return _height; }
    Vector2Int Size() const noexcept { return {_width, _height}; }

    bool CoordinatesAreValid(Vector2Int at) const noexcept {
        return at.X >= 0 && at.X < _width && at.Y >= 0 && at.Y < _height;
    }
    /// True for cells that share a side.
    static bool TilesAreNeighbour(const BaseTile& left, const BaseTile& right) noexcept;

    /// The tile in a cell, none if it is empty.
    const TilePtr& operator[](Vector2Int at) const { return _cells[IndexOf(at)]; }
    /// All cells, column by column, each from row 0 up.
    std::span<const TilePtr> Tiles() const noexcept { return _cells; }
    std::span<const TilePtr> Column(int x) const { return Tiles().subspan(IndexOf({x, 0}), _height); }
    /// The cells between two corners, without the far column and row.
    std::vector<TilePtr> GetRange(Vector2Int from, Vector2Int to) const;

    /// A new tile for this board, not yet on it.
    TilePtr MakeTile(const TileKind& kind, int uid, ColorType color, TileType specialType,
                     Vector2Int coordinates = {}) const {
        return _pool->Make(kind, uid, color, specialType, coordinates);
    }

    /// Puts a tile into a cell, where it stands from then on.
    void Place(TilePtr tile, Vector2Int at);
    /// Empties a cell.
    TilePtr Take(Vector2Int at);
    void Swap(const TileSwap& swap);
    void Clear() noexcept;
    /// Shows the very tiles of another board, until `Clear`. None of them may be moved here.
    void ShowTilesOf(const TileGrid& other);

    /// Where the suit of a cell stands among those of all cells: column by column, with a border of none all
    /// around, so that a search may look two steps beyond the edge.
    const Suit* SuitIn(Vector2Int at) const { return &_suits[SuitIndexOf(at)]; }
    std::ptrdiff_t SuitsPerColumn() const noexcept { return _height + 2 * Border; }

private:
    static constexpr int Border = 2;

    [[noreturn]] static void ThrowOutOfRange();
    std::size_t IndexOf(Vector2Int at) const {
        if (!CoordinatesAreValid(at)) ThrowOutOfRange();
        return static_cast<std::size_t>(at.X) * _height + at.Y;
    }
    std::size_t SuitIndexOf(Vector2Int at) const {
        if (!CoordinatesAreValid(at)) ThrowOutOfRange();
        return (at.X + Border) * SuitsPerColumn() + at.Y + Border;
    }

    int _width;
    int _height;
    TilePool::Owner _pool = TilePool::Create();
    std::vector<TilePtr> _cells;
    std::vector<Suit> _suits;
};

}  // namespace Brannoc
