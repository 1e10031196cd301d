/*
 * Checks tiles, grids and match data on small boards written as diagrams. The bottom line of a
 * diagram is row 0, so y grows upwards. Cells are compared as text, which makes the order of the
 * hits part of what is expected.
 */
#include <gtest/gtest.h>
#include <memory>

#include "core/errors/Errors.h"
#include "match3/GridController.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

// The placed tile is red, and so are (1, 3) and (4, 0), so ColorMatchTile hits three cells, its
// own included. HorizontalTile reaches two cells to each side and is cut at the edge: from (3, 1)
// it gets x = 1, 2 and 4. RowTile and ColumnTile go outwards from the tile, first right or up,
// then the other way.
TEST(Tiles, HitWhatIsInTheirReach) {
    struct Case {
        const TileKind& Kind;
        Vector2Int At;
        std::string Hits;
    };
    const Case cases[] = {
        {HorizontalTile, {0, 1}, "(1, 1) (2, 1)"},
        {HorizontalTile, {3, 1}, "(1, 1) (2, 1) (4, 1)"},
        {VerticalTile, {1, 2}, "(1, 0) (1, 1) (1, 3)"},
        {CrossTile, {0, 0}, "(0, 1) (1, 0)"},
        {CrossTile, {2, 2}, "(1, 2) (2, 1) (2, 3) (3, 2)"},
        {ColorMatchTile, {2, 1}, "(1, 3) (2, 1) (4, 0)"},
        {TargetTile, {2, 1}, ""},
        {RowTile, {2, 1}, "(3, 1) (4, 1) (1, 1) (0, 1)"},
        {ColumnTile, {2, 1}, "(2, 2) (2, 3) (2, 0)"},
        {BombTile, {4, 3}, "(3, 2) (3, 3) (4, 2)"},
        {DefaultTile, {2, 1}, ""},
    };
    for (const Case& each : cases) {
        // Parsed anew for each case, because a red tile left by an earlier one would be one more
        // hit for ColorMatchTile.
        TileGrid grid = ParseTileGrid(R"(
            G R G G G
            G G G G G
            G G G G G
            G G G G R
        )");
        const TilePtr tile = grid.MakeTile(each.Kind, 100, ColorType::Red, each.Kind.SpecialType);
        grid.Place(tile, each.At);
        std::vector<TilePtr> hits;
        tile->GetAdditonalMatchedTiles(grid, hits);
        EXPECT_EQ(CellsOf(hits), each.Hits) << tile->ToString();
    }
}

// Yi and Pd come out as t:5 just like Nv, so the clone loses the color of their letter but keeps
// the uid.
TEST(Tiles, AreClonedWithTheirUidButNotAlwaysWithTheirColor) {
    const TileGrid grid = ParseTileGrid("R B* Gm Yi Pd Nv");
    std::string clones;
    for (const TilePtr& tile : grid.Tiles())
        clones += tile->Clone()->ToString() + '\n';
    EXPECT_EQ(clones,
              "DefaultTile: Uid:0 [0, 0] -> t:3 | st: 1\n"
              "ColorMatchTile: Uid:1 [1, 0] -> t:0 | st: 5\n"
              "MirethraTile: Uid:2 [2, 0] -> t:1 | st: 7\n"
              "IntelTile: Uid:3 [3, 0] -> t:5 | st: 8\n"
              "DummyTile: Uid:4 [4, 0] -> t:5 | st: 9\n"
              "MorvokhTile: Uid:5 [5, 0] -> t:5 | st: 10\n");
}

TEST(Tiles, StayReadableWhenTheirBoardIsGone) {
    auto grid = std::make_unique<TileGrid>(ParseTileGrid("R G B"));
    const TilePtr tile = (*grid)[{1, 0}];
    // From here on only the TilePtr keeps the tile alive, so neither its color nor its clone may
    // depend on the board.
    grid.reset();
    EXPECT_EQ(tile->TypeIndex(), ColorType::Green);
    EXPECT_EQ(tile->Clone()->Uid(), tile->Uid());
}

TEST(TileGrid, CopiesHaveTilesOfTheirOwn) {
    const TileGrid grid = ParseTileGrid(R"(
        R  Gd B
        .  P  Y*
    )");
    TileGrid copy = grid;
    copy.Swap({{0, 1}, {1, 1}});
    copy.Take({2, 0});

    EXPECT_EQ(ToText(copy), Drawn(R"(
        Gd R  B
        .  P  .
    )"));
    EXPECT_EQ(ToText(grid), Drawn(R"(
        R  Gd B
        .  P  Y*
    )"));
    // The corners may come in any order and lie outside: x from 1 to 3 and y from 1 to 2 are cut
    // to the grid of 3 by 2. A single cell outside throws instead.
    EXPECT_EQ(CellsOf(grid.GetRange({3, 2}, {1, 1})), "(1, 1) (2, 1)");
    EXPECT_THROW((grid[{3, 0}]), IndexOutOfRangeException);
    EXPECT_THROW((grid[{0, -1}]), IndexOutOfRangeException);
}

TEST(MatchData, IsCopiedWithoutTheAdditionalMatches) {
    TestBoard board("G R- B Y");
    GridController::UseTileEffect(board, {1, 0}, board.Data, false);
    board.Data.NoMoreMatches = true;
    // Held here so that the tile can still be asked for after Clear.
    const TilePtr fired = *board.Data.GetMatchedTiles().begin();
    board.Data.OriginTile = fired;

    MatchData copy;
    copy.CopyFrom(board.Data);
    EXPECT_EQ(ToText(copy), ToText(board.Data));
    EXPECT_EQ(copy.OriginTile, fired);
    EXPECT_EQ(copy.TileWaves().size(), 2U);
    EXPECT_TRUE(copy.AdditionalMatches().Of(fired).empty());

    board.Data.Clear();
    EXPECT_EQ(ToText(board.Data), "");
    EXPECT_FALSE(board.Data.OriginTile);
    EXPECT_EQ(board.Data.TileWaves().size(), 0U);
    EXPECT_TRUE(board.Data.AdditionalMatches().Of(fired).empty());
}

TEST(MatchData, RefusesWhatContradictsItself) {
    const TileGrid grid = ParseTileGrid("R G B");
    const TilePtr tile = grid[{0, 0}];
    using Step = void (MatchData::*)(const TilePtr&);
    struct Case {
        Step First;
        Step Second;
        std::string Message;
    };
    const Case cases[] = {
        {&MatchData::ModifyTile, &MatchData::RemoveTile, "Cannot delete modified tile"},
        {&MatchData::RemoveTile, &MatchData::ModifyTile, "Cannot modify removed tile"},
        {&MatchData::RemoveTile, &MatchData::MoveTile, "Cannot move removed tile"},
        {&MatchData::MoveTile, &MatchData::AddTile, "Cannot add a pre-existing tile"},
        {&MatchData::MatchTile, &MatchData::AddTile, "Cannot add a pre-existing tile"},
    };
    for (const Case& each : cases) {
        // Fresh data for each case, since the marks of the first step are kept here and the tile
        // is shared by all cases.
        MatchData data;
        (data.*each.First)(tile);
        try {
            (data.*each.Second)(tile);
            ADD_FAILURE() << "Expected: " << each.Message;
        } catch (const InvalidOperationException& exception) {
            EXPECT_EQ(exception.what(), each.Message);
        }
    }
}

}  // namespace
}  // namespace Brannoc
