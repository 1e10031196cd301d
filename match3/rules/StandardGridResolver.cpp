/*
 * Finds runs, and squares if they count, by comparing suits instead of tiles. The suits lie column
 * by column in one array: an offset of 1 is the cell above, and one of SuitsPerColumn() the cell
 * to the right. Neighbours are read without a check of the bounds, so the cells just outside the
 * board must be readable and hold Suit::None, which ends every run there.
 */
#include "match3/rules/StandardGridResolver.h"

#include "match3/rules/TileGroups.h"

namespace Brannoc {
namespace {

/// Looks around a cell for tiles of the suit that is put there. The neighbour that it comes from no longer
/// counts.
class Surroundings {
public:
    Surroundings(const TileGrid& grid, const Suit* cell, Suit suit, const Suit* comesFrom = nullptr)
        : _cell(cell), _comesFrom(comesFrom), _column(grid.SuitsPerColumn()), _suit(suit) {}

    bool CompleteMatch(bool squaresMatch) const {
        // Without this, empty cells would match each other.
        if (_suit == Suit::None) return false;
        const bool left = IsNext(-_column), right = IsNext(_column);
        const bool below = IsNext(-1), above = IsNext(1);
        // The cell is either the middle of a run or its end. The second cell on a side is read
        // only if the first one fits, so the search never gets past the border.
        if ((left && (right || Is(-2 * _column))) || (right && Is(2 * _column))) return true;
        if ((below && (above || Is(-2))) || (above && Is(2))) return true;
        // At most one neighbour is left in each direction: they and one more cell make the only possible
        // square.
        return squaresMatch && (left || right) && (below || above) &&
               Is((left ? -_column : _column) + (below ? -1 : 1));
    }

    /// Counts only cells to the left and below.
    bool CompleteMatchBackwards(bool squaresMatch) const {
        if (_suit == Suit::None) return false;
        const bool left = IsNext(-_column), below = IsNext(-1);
        return (left && Is(-2 * _column)) || (below && Is(-2)) ||
               (squaresMatch && left && below && Is(-_column - 1));
    }

    /// The lengths of the runs through the cell.
    int RunAcross() const { return 1 + CountAlong(-_column) + CountAlong(_column); }
    int RunUpAndDown() const { return 1 + CountAlong(-1) + CountAlong(1); }

private:
    bool Is(std::ptrdiff_t offset) const { return _cell[offset] == _suit; }
    // In the row B, R, R, swapping the first two gives R, B, R. The suits still show the old
    // state, so without the exclusion the R put in front would seem to complete a run of three.
    bool IsNext(std::ptrdiff_t offset) const { return Is(offset) && _cell + offset != _comesFrom; }

    int CountAlong(std::ptrdiff_t step) const {
        int count = 0;
        // The suit must not be None here, or cells without a suit would count as a run.
        while (Is((count + 1) * step))
            ++count;
        return count;
    }

    const Suit* _cell;
    const Suit* _comesFrom;
    std::ptrdiff_t _column;
    Suit _suit;
};

struct Line {
    Vector2Int First;
    Vector2Int Step;
    int Length;

    Vector2Int operator[](int position) const {
        return {First.X + Step.X * position, First.Y + Step.Y * position};
    }
};

void AddRun(const TileGrid& grid, const Line& line, int begin, int end, TileGroups& groups) {
    for (int i = begin; i < end; ++i)
        groups.Items().push_back(grid[line[i]]);
    groups.Close();
}

/// The square whose upper right corner is the cell.
void AddSquare(const TileGrid& grid, Vector2Int corner, TileGroups& groups) {
    for (const Vector2Int offset : {Vector2Int{0, 0}, {-1, 0}, {-1, -1}, {0, -1}})
        groups.Items().push_back(grid[corner + offset]);
    groups.Close();
}

void AddMatches(const TileGrid& grid, const Line& line, bool addSquares, TileGroups& groups) {
    const std::ptrdiff_t column = grid.SuitsPerColumn();
    // 1 for a line that goes up, a whole column for one that goes right.
    const std::ptrdiff_t step = line.Step.X * column + line.Step.Y;
    const Suit* suit = grid.SuitIn(line.First);
    int begin = 0;
    for (int i = 1; i < line.Length; ++i) {
        suit += step;
        const bool continues = *suit != Suit::None && *suit == suit[-step];
        if (!continues || i == line.Length - 1) {
            // A run ends before a cell that differs, or with the last cell of the line. R, R, R, B
            // closes at 3 with the cells 0 to 2; R, B, B, B closes at 4 with the cells 1 to 3.
            const int end = continues ? i + 1 : i;
            if (end - begin >= StandardGridResolver::MinCount) AddRun(grid, line, begin, end, groups);
        }
        if (!continues) begin = i;
        // The walk starts at 1, so there is a cell below; in the first column the comparison to
        // the left meets the border.
        if (addSquares && *suit != Suit::None && *suit == suit[-1] && *suit == suit[-column] &&
            *suit == suit[-column - 1])
            AddSquare(grid, line[i], groups);
    }
}

}  // namespace

void StandardGridResolver::ResolveGrid(const TileGrid& grid, TileGroups& groups) const {
    groups.Clear();
    // Squares are looked for in this pass alone, or each would be listed twice. The order of the
    // groups matters, as StandardMatchProcessor merges and handles them in turn.
    for (int x = 0; x < grid.Width(); ++x)
        AddMatches(grid, {{x, 0}, {0, 1}, grid.Height()}, _squaresMatch, groups);
    for (int y = 0; y < grid.Height(); ++y)
        AddMatches(grid, {{0, y}, {1, 0}, grid.Width()}, false, groups);
}

bool StandardGridResolver::SwapCreatesMatch(const TileGrid& grid, const TileSwap& swap) const {
    const Suit* from = grid.SuitIn(swap.FromCoord);
    const Suit* to = grid.SuitIn(swap.ToCoord);
    // Tiles of one suit may as well stay where they are.
    const bool changes = *from != *to;
    // Each suit is tried in the other's cell. With equal suits nothing is excluded, so the answer
    // is whether either cell is part of a match already.
    return Surroundings(grid, to, *from, changes ? from : nullptr).CompleteMatch(_squaresMatch) ||
           Surroundings(grid, from, *to, changes ? to : nullptr).CompleteMatch(_squaresMatch);
}

bool StandardGridResolver::TileCreatesMatch(const TileGrid& grid, const BaseTile& tile, Vector2Int at,
                                            bool backwardsOnly) const {
    // What stands in the cell now isn't read, nor do the tile's own coordinates matter.
    const Surroundings surroundings(grid, grid.SuitIn(at), tile.Suit());
    return backwardsOnly ? surroundings.CompleteMatchBackwards(_squaresMatch)
                         : surroundings.CompleteMatch(_squaresMatch);
}

int StandardGridResolver::GetTileInitialMatchCount(const TileGrid& grid, const BaseTile& tile) const {
    if (!tile.CanBeMatched()) return 0;
    const Surroundings surroundings(grid, grid.SuitIn(tile.Coordinates()), tile.Suit());
    int count = 0;
    // The tile itself counts in both directions: runs of 3 and 3 give 6, while runs of 4 and 2
    // give 4.
    for (const int run : {surroundings.RunAcross(), surroundings.RunUpAndDown()})
        if (run >= MinCount) count += run;
    return count;
}

}  // namespace Brannoc
