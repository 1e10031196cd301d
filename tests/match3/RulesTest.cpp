/*
 * Tests which tiles match and what a match leaves behind, largely with boards drawn before and
 * after. Where ProcessGrid gets a swap, the board is drawn as it stands after that swap, which
 * then just tells where a special tile goes. It also gets false, so that matched tiles leave holes
 * to compare. Two tests ask a resolver directly, and the last one exchanges the resolver and the
 * processor of a board for the standard ones.
 */
#include <gtest/gtest.h>

#include "match3/rules/HvGridResolver.h"
#include "match3/rules/StandardGridResolver.h"
#include "match3/rules/StandardMatchProcessor.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

TEST(Rules, LargeMatchesLeaveSpecialTilesBehind) {
    struct Case {
        std::string Name;
        std::string_view Before;
        std::optional<TileSwap> Swap;
        std::string_view After;
    };
    // The player's tile came from (1, 1) and now stands at (2, 1), where the special tile is
    // expected.
    const TileSwap fromLeft{{1, 1}, {2, 1}};
    // The special tile goes where the player's tile went, or to the other cell of the swap if just
    // that one matched. Four in a row leave a vertical tile, and four in a column a horizontal
    // one. In the case with the common corner at (2, 0) it's still the swap that decides, so the
    // cross arises at (2, 2).
    const Case cases[] = {
        {"three leave nothing", R"(
            G B Y P G
            B R R R Y
            G P B Y P)",
         fromLeft, R"(
            G B Y P G
            B . . . Y
            G P B Y P)"},
        {"four across, where the player's tile went", R"(
            G B Y P G
            R R R R Y
            G P B Y P)",
         fromLeft, R"(
            G B Y  P G
            . . R| . Y
            G P B  Y P)"},
        {"where the other tile went, if that one matched", R"(
            G B Y P G
            R R R R Y
            G P B Y P)",
         TileSwap{{3, 1}, {3, 2}}, R"(
            G B Y P  G
            . . . R| Y
            G P B Y  P)"},
        {"four up and down", R"(
            G R P
            P R Y
            G R P
            B R G)",
         TileSwap{{0, 1}, {1, 1}}, R"(
            G .  P
            P .  Y
            G R- P
            B .  G)"},
        {"five in a line", R"(
            G B Y P G
            R R R R R
            G P B Y P)",
         fromLeft, R"(
            G B Y  P G
            . . R* . .
            G P B  Y P)"},
        {"two lines with a common corner", R"(
            G B R P G
            B Y R G Y
            R R R Y P)",
         TileSwap{{3, 2}, {2, 2}}, R"(
            G B R+ P G
            B Y .  G Y
            .  . . Y P)"},
        {"two lines that cross", R"(
            G R P
            R R R
            B R Y)",
         TileSwap{{0, 1}, {1, 1}}, R"(
            G .  P
            . R+ .
            B .  Y)"},
        {"a square", R"(
            G B Y P
            B R R Y
            G R R G)",
         TileSwap{{0, 1}, {1, 1}}, R"(
            G B  Y P
            B R# . Y
            G .  . G)"},
        {"a block of six is a square too", R"(
            G B Y P G
            B R R R Y
            G R R R G)",
         fromLeft, R"(
            G B Y  P G
            B . R# . Y
            G . .  . G)"},
        {"colourless tiles never turn into special ones", R"(
            G  B  Y  P  G
            Nd Nd Nd Nd Y
            G  P  B  Y  P)",
         fromLeft, R"(
            G B Y P G
            . . . . Y
            G P B Y P)"},
        {"a Morvokh matches no other colourless tile", R"(
            G  B  Y  P  G
            Nd Nd Nv Nd Y
            Nv Nv Nv Y  P)",
         std::nullopt, R"(
            G  B  Y P  G
            Nd Nd Nv Nd Y
            .  .  . Y  P)"},
    };
    for (const Case& each : cases) {
        TestBoard board(each.Before);
        GridController::ProcessGrid(board, board.Data, false, each.Swap);
        EXPECT_EQ(ToText(board.TileGrid), Drawn(each.After)) << each.Name;
    }
}

TEST(Rules, NoSpecialTileIsReplacedByAnother) {
    for (int seed = 0; seed < 20; ++seed) {
        TestBoard board(ParseTileGrid("R- R* R R+ R#"), seed);
        // No swap says where the special tile should go. The five reds make one R*, which must
        // land at (2, 0) for each seed, as that is the one cell whose tile isn't special already.
        GridController::ProcessGrid(board, board.Data, false);
        EXPECT_EQ(ToText(board.TileGrid), Drawn(". . R* . .")) << "seed " << seed;
    }
}

TEST(Rules, CountTheTilesThatMatchWithOne) {
    TileGrid grid = ParseTileGrid(R"(
        R G B B G
        R P Y P G
        R R R R P
    )");
    // Stands below the two greens in column 4 and must neither match nor lengthen their line.
    grid.Place(grid.MakeTile(NotATile, 20, ColorType::NoColor, TileType::None), {4, 0});
    const StandardGridResolver resolver;
    const auto countAt = [&](Vector2Int at) { return resolver.GetTileInitialMatchCount(grid, *grid[at]); };
    // Row and column are counted apart, with the tile itself in both: 4 across and 3 up make 7. A
    // line shorter than three counts nothing, so the two greens at (4, 2) give 0.
    EXPECT_EQ(countAt({0, 0}), 7);
    EXPECT_EQ(countAt({0, 2}), 3);
    EXPECT_EQ(countAt({3, 0}), 4);
    EXPECT_EQ(countAt({4, 2}), 0);
    EXPECT_EQ(countAt({4, 0}), 0);
}

TEST(Rules, SquaresNeedAllFourTiles) {
    const HvGridResolver resolver;
    for (const auto& [diagram, isMatch] : {std::pair("R G\nR R", true), std::pair("R G\nB R", false)}) {
        const TileGrid grid = ParseTileGrid(diagram);
        // Isn't placed on the grid: the resolver is asked what would happen if this tile stood at
        // (1, 1), where a green one is.
        const TilePtr red = grid.MakeTile(DefaultTile, 9, ColorType::Red, TileType::None);
        // The other three cells of the square lie to the left and below, so looking backwards
        // alone must give the same answer.
        for (const bool backwardsOnly : {false, true})
            EXPECT_EQ(resolver.TileCreatesMatch(grid, *red, {1, 1}, backwardsOnly), isMatch) << diagram;
    }
}

TEST(Rules, SwapsCountWhenTheyMakeAMatch) {
    struct Case {
        std::string_view Board;
        TileSwap Swap;
        bool IsMatch;
    };
    // The first two boards show the difference that one tile makes: after the swap, row 0 reads R
    // R P B or R R R B. The fourth and fifth cases share a board, where swapping with the left
    // neighbour completes a square of reds and swapping with the right one doesn't.
    const Case cases[] = {
        {R"(
            B R G R
            R G P B)",
         {{1, 0}, {1, 1}},
         false},
        {R"(
            B R G P
            R G R B)",
         {{1, 0}, {1, 1}},
         true},
        // The tile that it changes places with matches.
        {R"(
            B R G P
            R G R B)",
         {{1, 1}, {1, 0}},
         true},
        {R"(
            B R R
            R G R)",
         {{1, 0}, {2, 0}},
         false},
        {R"(
            B R R
            R G R)",
         {{1, 0}, {0, 0}},
         true},
        // Coloured all the same, though clones of such tiles are not.
        {R"(
            B  Rd G  P
            Rd G  Rd B)",
         {{1, 0}, {1, 1}},
         true},
        {R"(
            B  Rd N  P
            N  G  N  B)",
         {{1, 0}, {1, 1}},
         false},
        {R"(
            B  Nv G  P
            Nd G  Nv B)",
         {{1, 0}, {1, 1}},
         false},
        // Nothing changes, but the match is there.
        {R"(
            B R G P
            R R R B)",
         {{1, 0}, {1, 1}},
         true},
    };
    for (const Case& each : cases) {
        TestBoard board(each.Board);
        const std::string before = ToText(board.TileGrid);
        EXPECT_EQ(GridController::SwapTiles(board, each.Swap, board.Data), each.IsMatch) << before;
        // A swap without a match is taken back. One that makes a match stays on the board, so
        // there the text may differ.
        if (!each.IsMatch) {
            EXPECT_EQ(ToText(board.TileGrid), before);
        }
    }
}

TEST(Rules, StandardBoardsCountTilesInsteadOfShapes) {
    TestBoard board(R"(
        G G Y P B
        G G B P Y
        R R R R P
        Y B P G G
        B P Y B P
    )");
    // With these two the square of greens at the top left is no match, so just the four reds count
    // as matched below, the one that becomes the bomb included.
    board.Modules.Resolver = std::make_shared<StandardGridResolver>();
    board.Modules.Processor = std::make_shared<StandardMatchProcessor>();
    // The player's tile went to (1, 1) and is blue. The red one that it changed places with came
    // to (1, 2), so the bomb arises there and keeps that tile's uid, 5 * 1 + 2 = 7.
    GridController::ProcessGrid(board, board.Data, false, TileSwap{{1, 2}, {1, 1}});
    ASSERT_EQ(board.Data.GetModifiedTiles().size(), 1U);
    const BaseTile& bomb = **board.Data.GetModifiedTiles().begin();
    EXPECT_EQ(bomb.ToString(), "BombTile: Uid:7 [1, 2] -> t:3 | st: 3");
    EXPECT_EQ(board.Data.GetMatchedTiles().size(), 4U);
}

}  // namespace
}  // namespace Brannoc
