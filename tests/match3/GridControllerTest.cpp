/*
 * Drives GridController through whole moves on small drawn boards, and compares the board and the
 * MatchData that it fills with expected text. A move starts with SwapTiles or UseTileEffect; after
 * a swap, ProcessGrid matches, removes, drops and refills. With false as their bool, ProcessGrid
 * and UseTileEffect leave the holes open, which keeps random tiles out of the expected boards. The
 * uid of a tile on a drawn board is x times the height plus y, so the expected waves can be traced
 * back to cells.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "match3/GridController.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

// Gives the uids of each wave in brackets, in the order of the waves: "[1][5 9]" says that tile 1
// went first, and then 5 and 9.
std::string WavesOf(const MatchData& data) {
    std::string text;
    for (std::size_t wave = 0; wave < data.TileWaves().size(); ++wave)
        text += fmt::format("[{}]", fmt::join(data.TileWaves()[wave], " "));
    return text;
}

TEST(GridController, ReportsAMoveAsItHappened) {
    // Uids count up each column, from the left.
    TestBoard board(R"(
        G P Y B P
        B Y G P Y
        R R B R G
        Y B R G B
    )");
    // Red tile 8 goes up and blue tile 9 comes down, which puts the reds 1, 5, 8 and 13 side by
    // side in row 1.
    const TileSwap swap{{2, 0}, {2, 1}};
    ASSERT_TRUE(GridController::SwapTiles(board, swap, board.Data));
    EXPECT_EQ(CellsOf(board.Data.GetMovedTiles()), "(2, 1) (2, 0)");

    // Starts the data afresh: the two swapped tiles are no longer among the moved ones below. The
    // swap is passed on to tell where the special tile belongs, here (2, 1), where the player's
    // tile went.
    GridController::ProcessGrid(board, board.Data, true, swap);
    const TilePtr special = board.TileGrid[{2, 1}];
    EXPECT_EQ(special->ToString(), "VerticalTile: Uid:8 [2, 1] -> t:3 | st: 3");
    EXPECT_EQ(WavesOf(board.Data), "[1 5 8 13]");
    // Four tiles matched but three are removed, since tile 8 stays as the special one. In columns
    // 0, 1 and 3 two tiles fall by one, and one comes in on top.
    EXPECT_EQ(CellsOf(board.Data.GetRemovedTiles()), "(3, 1) (1, 1) (0, 1)");
    EXPECT_EQ(CellsOf(board.Data.GetMovedTiles()), "(0, 1) (0, 2) (1, 1) (1, 2) (3, 1) (3, 2)");
    EXPECT_EQ(CellsOf(board.Data.GetAddedTiles()), "(0, 3) (1, 3) (3, 3)");
    for (const TilePtr& tile : board.TileGrid.Tiles())
        EXPECT_TRUE(tile);
}

TEST(GridController, ShowsWhatHappenedAsDiagrams) {
    TestBoard board(R"(
        G P Y
        R R R
        B Y G
    )");
    GridController::ProcessGrid(board, board.Data, false);
    // Set by hand, so that the text gets its last line too.
    board.Data.NoMoreMatches = true;
    // Empty lists are left out, and so are the rows above the highest tile listed: the match lies
    // in row 1 of a board with three rows, so two rows are drawn.
    EXPECT_EQ(ToText(board.Data),
              "matched:\n"
              "R  R  R\n"
              ".  .  .\n"
              "removed:\n"
              "R  R  R\n"
              ".  .  .\n"
              "no more matches\n");

    GridController::ProcessGrid(board, board.Data, false);
    EXPECT_FALSE(board.Data.ModifiesGrid());  // nothing matches where nothing stands
}

TEST(GridController, RefusesMovesThatAreNone) {
    TestBoard board(R"(
        B R G P
        R G R B
    )");
    // In this order: off the top, off the left side, diagonal, onto itself, and two neighbours
    // that make no match.
    const TileSwap refused[] = {
        {{1, 0}, {1, 2}}, {{-1, 0}, {0, 0}}, {{0, 0}, {1, 1}}, {{1, 1}, {1, 1}}, {{3, 0}, {3, 1}},
    };
    for (const TileSwap& swap : refused) {
        // Set before each swap, to see that a refused one still resets it.
        board.Data.NoMoreMatches = true;
        EXPECT_FALSE(GridController::SwapTiles(board, swap, board.Data));
        EXPECT_FALSE(board.Data.NoMoreMatches);
    }
    // A plain tile has no effect that could be used.
    EXPECT_FALSE(GridController::UseTileEffect(board, {0, 0}, board.Data, true));
    EXPECT_FALSE(board.Data.ModifiesGrid());

    // This swap would bring three reds together, but its cells are two apart.
    TestBoard tooFar("R R G B R");
    EXPECT_FALSE(GridController::SwapTiles(tooFar, {{4, 0}, {2, 0}}, tooFar.Data));
}

TEST(GridController, SpecialTilesSetEachOtherOff) {
    TestBoard board(R"(
        G  P  Y  B  P
        B  Y  G  P  Y
        R- P  B| R  G
        Y  B  R+ G  B
    )");
    // The horizontal tile 1 hits 5 and 9, the vertical tile 9 hits 8, 10 and 11, and the cross 8
    // hits 4 and 12. The horizontal tile reaches two cells here, so those at (3, 1) and (4, 1)
    // stay.
    ASSERT_TRUE(GridController::UseTileEffect(board, {0, 1}, board.Data, false));
    EXPECT_EQ(ToText(board.TileGrid), Drawn(R"(
        G  P  .  B  P
        B  Y  .  P  Y
        .  .  .  R  G
        Y  .  .  .  B
    )"));
    // The cross is hit by the vertical tile, and hits that one in turn, which has been hit earlier.
    EXPECT_EQ(WavesOf(board.Data), "[1][5 9][8 10 11][4 12]");
    // Tells which tiles the used one hit itself, without those of later waves.
    EXPECT_EQ(CellsOf(board.Data.AdditionalMatches().Of(*board.Data.GetMatchedTiles().begin())),
              "(1, 1) (2, 1)");
}

TEST(GridController, TilesFallPastThoseThatCantMove) {
    TestBoard board(R"(
        R .
        . P
        G .
        . B
        Y .
    )");
    board.TileGrid.Place(board.TileGrid.MakeTile(NotATile, 50, ColorType::NoColor, TileType::None), {0, 2});
    board.TileGrid.Place(board.TileGrid.MakeTile(DefaultTile, 51, ColorType::Blue, TileType::Base), {0, 3});
    std::vector<TileMove> moves;
    // Lists the moves without making them: the tiles still tell their old cells, and the second
    // call below finds the same holes. In column 0 the tile at y 3 falls past the fixed one at y 2
    // to y 1, and the tile at y 4 takes its place at y 3.
    board.Modules.Collapser->CollapseGrid(board.TileGrid, moves);
    std::string text;
    for (const TileMove& move : moves) {
        const Vector2Int from = move.Tile->Coordinates();
        text += fmt::format("{},{} to {},{}\n", from.X, from.Y, move.NewCoordinates.X, move.NewCoordinates.Y);
    }
    EXPECT_EQ(text, "0,3 to 0,1\n0,4 to 0,3\n1,1 to 1,0\n1,3 to 1,1\n");

    // Two of them on top of each other.
    board.TileGrid.Place(board.TileGrid.MakeTile(NotATile, 52, ColorType::NoColor, TileType::None), {0, 1});
    // Column 0 has no hole left, so the first move is in column 1. It being in front also shows
    // that the moves of the earlier call are gone.
    board.Modules.Collapser->CollapseGrid(board.TileGrid, moves);
    EXPECT_EQ(moves.front().NewCoordinates, (Vector2Int{1, 0}));
}

TEST(GridController, DestroyedTilesCountAsMatched) {
    TestBoard board(R"(
        G  P  Y  B
        B  Y  G  P
        R- P  B  R
    )");
    const Vector2Int destroyed[] = {{3, 2}, {0, 0}};
    // The cells hold the uids 3 * 3 + 2 = 11 and 0. Tile 0 is horizontal and hits 3 and 6 in the
    // second wave; tile 9, three cells away, stays out.
    GridController::RemoveTiles(board, destroyed, board.Data, false);
    EXPECT_EQ(WavesOf(board.Data), "[11 0][3 6]");
    EXPECT_EQ(board.Data.GetMatchedTiles().size(), 4U);
    EXPECT_EQ(board.Data.GetRemovedTiles().size(), 4U);
}

TEST(GridController, MatchesDestroyedTilesBeforeWhatTheyHitIfAsked) {
    const Vector2Int destroyed[] = {{0, 0}, {3, 0}};
    for (const auto& [tilesAreMatched, matched] :
         {std::pair(true, "(0, 0) (3, 0) (1, 0) (2, 0)"), std::pair(false, "(0, 0) (1, 0) (2, 0) (3, 0)")}) {
        // The horizontal tile reaches (2, 0), so (3, 0) is matched just because it is destroyed
        // itself: ahead of the tiles that are hit with true, and after them with false.
        TestBoard board("R- P B R");
        GridController::RemoveTiles(board, destroyed, board.Data, tilesAreMatched);
        EXPECT_EQ(CellsOf(board.Data.GetMatchedTiles()), matched);
    }
}

TEST(GridController, TellsWhenNoMoveIsLeft) {
    const std::string_view deadBoard = R"(
        B G B G
        P R P R
        B G B G
    )";
    TestBoard board(deadBoard);
    EXPECT_FALSE(GridController::HasValidMoves(board));
    GridController::PostProcessGrid(board, board.Data);
    EXPECT_TRUE(board.Data.NoMoreMatches);

    // A tile that can be tapped is a move as well.
    board.TileGrid.Place(board.TileGrid.MakeTile(TargetTile, 20, ColorType::Red, TileType::Square), {3, 1});
    EXPECT_TRUE(GridController::HasValidMoves(board));
    // A tap is written as a swap of a cell with itself.
    EXPECT_EQ(GridController::GetAllTileTaps(board), (std::vector<TileSwap>{{{3, 1}, {3, 1}}}));
}

TEST(GridController, ShuffledTilesKeepTheirUids) {
    TestBoard board(R"(
        G  P  Y* B
        B  Rd G  P
        R- P  B  R
    )");
    // Takes over uid 0 from the tile that it replaces, so the uids still run from 0 to 11.
    board.TileGrid.Place(board.TileGrid.MakeTile(NotATile, 0, ColorType::NoColor, TileType::None), {0, 0});
    GridController::ShuffleGrid(board, board.Data);
    EXPECT_EQ(&(board.TileGrid[{0, 0}]->Kind()), &NotATile);
    // Twelve tiles have to fill twelve entries, so a lost or doubled uid leaves one of them empty.
    std::vector<TilePtr> byUid(12);
    for (const TilePtr& tile : board.TileGrid.Tiles())
        byUid[tile->Uid()] = tile;
    for (const TilePtr& tile : byUid)
        ASSERT_TRUE(tile);
    // Kind and special type go with the uid: Y* at (2, 2) had 3 * 2 + 2 = 8. The red dummy at (1,
    // 1), uid 4, comes out colourless.
    EXPECT_EQ(&byUid[8]->Kind(), &ColorMatchTile);
    EXPECT_EQ(byUid[8]->SpecialTypeIndex(), TileType::Color);
    EXPECT_EQ(byUid[4]->TypeIndex(), ColorType::NoColor);
    // The fixed tile in the corner doesn't count as moved, but deleting the grid below takes it as
    // well, which makes 12.
    EXPECT_EQ(board.Data.GetMovedTiles().size(), 11U);

    board.Data.Clear();
    GridController::DeleteGrid(board, board.Data);
    EXPECT_EQ(board.Data.GetRemovedTiles().size(), 12U);
    EXPECT_FALSE((board.TileGrid[{0, 0}]));
}

TEST(GridController, CopiesPlayOnByThemselves) {
    TestBoard board(TileGrid(7, 5), 5);
    GridController::Initialize(board, board.Data);
    const std::string before = ToText(board.TileGrid);
    const TileSwap swap = GridController::GetAllTileSwaps(board).front();
    // Plays the same swap with fresh match data, so that a difference can come only from the
    // instance.
    const auto play = [&](Match3InstanceData& instance) {
        MatchData data;
        EXPECT_TRUE(GridController::SwapTiles(instance, swap, data));
        GridController::ProcessGrid(instance, data, true, swap);
        return ToText(instance.TileGrid);
    };

    // The copy plays first. If it shared its tiles with the board, the board would change; if it
    // used up the board's random numbers, the board's own refill would likely come out
    // differently.
    Match3InstanceData copy = board;
    const std::string played = play(copy);
    EXPECT_EQ(ToText(board.TileGrid), before);
    EXPECT_EQ(play(board), played);
}

TEST(GridController, ReplacesOnlyTheTilesThatWereMarked) {
    TestBoard board(R"(
        R R R G
        B G P B
    )");
    // What this leaves behind must not come back with the replacement.
    GridController::ProcessGrid(board, board.Data, true, TileSwap{{1, 1}, {1, 0}});
    const std::string before = ToText(board.TileGrid);

    board.Data.Clear();
    // Held on to, because it serves as a model again after it has left the board.
    const TilePtr old = board.TileGrid[{3, 0}];
    const TilePtr special = board.Generator().GenerateNewTileFrom(*old, ColorType::Green, TileType::Cross);
    const TilePtr gem =
        board.Generator().GenerateNewTileFrom(*board.TileGrid[{2, 0}], ColorType::Red, TileType::Base);
    // With false the tile is just marked and the board stays as it is. The next call, with true,
    // puts in both tiles in the order in which they were marked.
    GridController::MarkTileForReplace(*old, special, board, board.Data, false);
    EXPECT_EQ(ToText(board.TileGrid), before);
    GridController::MarkTileForReplace(*board.TileGrid[{2, 0}], gem, board, board.Data, true);
    EXPECT_EQ(CellsOf(board.Data.GetModifiedTiles()), "(3, 0) (2, 0)");
    EXPECT_EQ(special, (board.TileGrid[{3, 0}]));
    EXPECT_EQ(gem, (board.TileGrid[{2, 0}]));

    board.Data.Clear();
    const TilePtr next = board.Generator().GenerateNewTileFrom(*old, ColorType::Blue, TileType::Base);
    // The new tile was modelled on the one from (3, 0), yet it goes to the cell of the tile that
    // it replaces. The two earlier marks must not be carried out again.
    GridController::MarkTileForReplace(*board.TileGrid[{0, 0}], next, board, board.Data, true);
    EXPECT_EQ(CellsOf(board.Data.GetModifiedTiles()), "(0, 0)");
}

}  // namespace
}  // namespace Brannoc
