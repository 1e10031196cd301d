/*
 * Picks the dark piece for a cell from its open neighbours: the four sides first, and the
 * diagonals only when the sides match no piece.
 */
#include "game/shell/tutorial/overlay/TutorialTileType.h"

namespace Havrel {

TutorialTileType GetDarkTile(int cell, const BoardCells& hole) {
    using enum TutorialTileType;
    using GameConstants::GridColumns, GameConstants::GridRows;
    // Cells off the board count as closed. Row and column are tested apart, so that column -1 is
    // not taken for the end of the row above.
    const auto isOpen = [&](int rowsDown, int columnsRight) {
        const int row = cell / GridColumns + rowsDown;
        const int column = cell % GridColumns + columnsRight;
        return row >= 0 && row < GridRows && column >= 0 && column < GridColumns &&
               hole[static_cast<std::size_t>(row * GridColumns + column)];
    };

    enum TilePosition { Top = 2, Bottom = 4, Left = 8, Right = 16 };
    // Open above and to the left gives 2 | 8 = 10, the top left corner. Open on both left and
    // right gives 24, which has no case and goes on to the diagonals.
    switch (isOpen(-1, 0) * Top | isOpen(1, 0) * Bottom | isOpen(0, -1) * Left | isOpen(0, 1) * Right) {
        case Top:
            return FlatTop;
        case Bottom:
            return FlatBottom;
        case Left:
            return FlatLeft;
        case Right:
            return FlatRight;
        case Top | Left:
            return CornerTopLeft;
        case Top | Right:
            return CornerTopRight;
        case Bottom | Left:
            return CornerBottomLeft;
        case Bottom | Right:
            return CornerBottomRight;
        default:
            break;
    }
    // The first open diagonal wins, even if several are open.
    if (isOpen(-1, 1)) return OutCornerTopRight;
    if (isOpen(-1, -1)) return OutCornerTopLeft;
    if (isOpen(1, 1)) return OutCornerBottomRight;
    if (isOpen(1, -1)) return OutCornerBottomLeft;
    return Full;
}

}  // namespace Havrel
