/*
 * Checks which dark piece GetDarkTile picks for a cell near a hole in the tutorial's overlay.
 * Cells are numbered row by row, seven to a row and 35 in all, and a piece depends on which
 * neighbours, diagonal ones included, belong to the hole.
 */
#include <gtest/gtest.h>

#include "game/shell/tutorial/overlay/TutorialTileType.h"

namespace Havrel {
namespace {

using enum TutorialTileType;

TEST(DarkHole, TheDarkPiecesDrawABorderAroundTheHole) {
    BoardCells hole;
    // Cell 11 is row 1, column 4; 16 to 18 are row 2, columns 2 to 4.
    for (const std::size_t cell : {11, 16, 17, 18})
        hole[cell] = true;
    const std::pair<int, TutorialTileType> border[] = {{10, CornerBottomRight},
                                                       {4, FlatBottom},
                                                       {9, FlatBottom},
                                                       {12, FlatLeft},
                                                       {19, FlatLeft},
                                                       {3, OutCornerBottomRight},
                                                       {8, OutCornerBottomRight},
                                                       {26, OutCornerTopLeft},
                                                       {24, FlatTop}};
    for (const auto& [cell, piece] : border)
        EXPECT_EQ(GetDarkTile(cell, hole), piece) << cell;

    int full = 0;
    for (int cell = 0; cell < 35; ++cell)
        full += !hole[cell] && GetDarkTile(cell, hole) == Full;
    // Of 35 cells 4 are the hole and 14 touch it, which leaves 17.
    EXPECT_EQ(full, 17);
}

TEST(DarkHole, ARowDoesNotGoOnInTheNext) {
    // Cell 14 begins row 2, while these end rows 0 to 2.
    for (const int cell : {6, 13, 20})
        EXPECT_EQ(GetDarkTile(cell, BoardCells().set(14)), Full) << cell;
}

}  // namespace
}  // namespace Havrel
