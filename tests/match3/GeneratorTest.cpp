/*
 * Tests how new tiles are chosen: by balance, by weight, for new boards, for abilities and as a
 * tutorial prescribes. Some tests call a generator directly, with a grid whose dots are the cells
 * to fill, and look at the tiles that it puts into a vector. Others go through GridController,
 * which places the tiles on a board. Fixed seeds make each run draw the same numbers.
 */
#include <gmock/gmock.h>
#include <set>

#include "core/errors/Errors.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/StartBattleTutorialStep.h"
#include "match3/generators/HvTutorialTileGenerator.h"
#include "match3/rules/HvGridResolver.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

std::vector<ColorType> ColorsOf(const std::vector<TilePtr>& tiles) {
    std::vector<ColorType> colors;
    for (const TilePtr& tile : tiles)
        colors.push_back(tile->TypeIndex());
    return colors;
}

TEST(TileGenerator, BalancesTheColorsOfARefill) {
    const TileGrid grid = ParseTileGrid(R"(
        .  .  .  .  .  .
        G  B  P  Y  R  G
        P  Y  R  G  B  P
    )");
    const HvGridResolver resolver;
    HvTileGenerator generator;
    std::vector<TilePtr> tiles;
    for (int seed = 0; seed < 50; ++seed) {
        Random random(seed);
        // The vector is used again for each seed and must hold just the six tiles of this refill,
        // so the generator has to replace what was in it.
        generator.GenerateNewTiles(resolver, grid, random, tiles);
        ASSERT_EQ(tiles.size(), 6U);
        const auto colors = ColorsOf(tiles);
        // There are six holes but five colours: the first five tiles must show one colour each,
        // and the sixth is left open.
        EXPECT_EQ(std::set(colors.begin(), colors.begin() + 5).size(), 5U) << "seed " << seed;
    }
    // 50 refills of 6 tiles take the uids 0 to 299.
    EXPECT_EQ(generator.NextTileUid, 300);
    EXPECT_EQ(tiles.back()->Uid(), 299);
}

TEST(TileGenerator, DrawsByWeightAloneWhenPlainTilesAreNotAmongTheValidOnes) {
    const TileGrid grid = ParseTileGrid(". . . . .");
    HvTileGenerator generator(std::array{0});
    std::vector<TilePtr> tiles;
    // Balanced, five holes would get five different colours. Drawn by weight alone, at least one
    // of the 20 rows must come down to three or fewer.
    std::size_t fewestColors = 5;
    for (int seed = 0; seed < 20; ++seed) {
        Random random(seed);
        generator.GenerateNewTiles(HvGridResolver(), grid, random, tiles);
        const auto colors = ColorsOf(tiles);
        fewestColors = std::min(fewestColors, std::set(colors.begin(), colors.end()).size());
    }
    EXPECT_LT(fewestColors, 4U);
}

TEST(TileGenerator, FillsNewBoardsWithoutAnyMatch) {
    // The last one doesn't divide evenly among the colours.
    for (const Vector2Int size : {Vector2Int{7, 5}, {5, 3}, {6, 6}}) {
        for (int seed = 0; seed < 100; ++seed) {
            TestBoard board(TileGrid(size.X, size.Y), seed);
            GridController::Initialize(board, board.Data);
            EXPECT_TRUE(GridController::HasValidMoves(board));
            // Processing would match whatever forms a line or a square, so a board that it leaves
            // unchanged has no match.
            GridController::ProcessGrid(board, board.Data, false);
            EXPECT_FALSE(board.Data.ModifiesGrid()) << "seed " << seed << '\n' << ToText(board.Data);
        }
    }
}

TEST(TileGenerator, DrawsByTheInstalledWeights) {
    const TileGrid grid = ParseTileGrid(". .");
    HvTileGenerator generator;
    // Blue tiles are never drawn, and yellow has no row at all.
    generator.ChangeWeights({{ColorType::Blue, {{TileType::Base, 0.0f}}},
                             {ColorType::Red, {{TileType::Base, 1.0f}, {TileType::Dummy, 3.0f}}},
                             {ColorType::NoColor, {{TileType::Intel, 4.0f}}}});
    Random random(3);
    int dummies = 0;
    int intel = 0;
    for (int i = 0; i < 8000; ++i) {
        const TilePtr tile = generator.GenerateNewTile(grid, random, 7);
        ASSERT_NE(tile->TypeIndex(), ColorType::Blue);
        dummies += &tile->Kind() == &DummyTile;
        intel += &tile->Kind() == &IntelTile;
    }
    // The weights add up to 0 + 1 + 3 + 4 = 8, so of 8000 tiles about 3/8 are dummies and 4/8 are
    // intel. The standard deviation is about 45, so the tolerance is more than three of them wide.
    EXPECT_NEAR(dummies, 3000, 150);
    EXPECT_NEAR(intel, 4000, 150);
    // The tiles above were given uid 7 by the caller, so they took none from the generator's
    // count.
    EXPECT_EQ(generator.NextTileUid, 0);

    std::vector<TilePtr> tiles;
    // With just red and colourless tiles to draw, balancing must still end with a tile for each
    // hole.
    generator.GenerateNewTiles(HvGridResolver(), grid, random, tiles);
    EXPECT_EQ(tiles.size(), 2U);
}

TEST(TileGenerator, MakesWhatAnAbilityAsksFor) {
    const TileGrid grid = ParseTileGrid("R G");
    HvTileGenerator generator;
    generator.NextTileUid = 10;
    std::string made;
    // Type t takes uid 10 + t even where no tile comes of it: 0 and 7 give none, yet 1 gets uid 11
    // and 8 gets uid 18. Types 8 to 10 come out colourless (t:5) though blue (t:0) is asked for.
    for (int type = 0; type <= 10; ++type) {
        const TilePtr tile = generator.GenerateNewTileFrom(*grid[{1, 0}], ColorType::Blue, TileType(type));
        made += tile ? tile->ToString() + '\n' : "none\n";
    }
    EXPECT_EQ(made,
              "none\n"
              "DefaultTile: Uid:11 [1, 0] -> t:0 | st: 1\n"
              "HorizontalTile: Uid:12 [1, 0] -> t:0 | st: 2\n"
              "VerticalTile: Uid:13 [1, 0] -> t:0 | st: 3\n"
              "CrossTile: Uid:14 [1, 0] -> t:0 | st: 4\n"
              "ColorMatchTile: Uid:15 [1, 0] -> t:0 | st: 5\n"
              "TargetTile: Uid:16 [1, 0] -> t:0 | st: 6\n"
              "none\n"
              "IntelTile: Uid:18 [1, 0] -> t:5 | st: 8\n"
              "DummyTile: Uid:19 [1, 0] -> t:5 | st: 9\n"
              "MorvokhTile: Uid:20 [1, 0] -> t:5 | st: 10\n");
}

// A tutorial that the test steers. It hands out Step, which is null until the test sets it, and
// counts how often it hears of an action on the grid.
class Tutorial final : public IBoardTutorial {
public:
    std::shared_ptr<const Havrel::TutorialStepData> GetCurrentTutorialStep() const override { return Step; }
    void OnGridAction() override { ++GridActions; }

    std::shared_ptr<const Havrel::TutorialStepData> Step;
    int GridActions = 0;
};

TEST(TileGenerator, LaysOutWhatTheTutorialPrescribes) {
    const auto column = [](std::vector<ColorType> colors) {
        return std::make_shared<const std::vector<ColorType>>(std::move(colors));
    };
    using enum ColorType;
    auto start = std::make_shared<Havrel::StartBattleTutorialStep>();
    // Columns run from the left, and each from the bottom up. The lowest row is red throughout, so
    // that the next ProcessGrid has a match to remove.
    start->StartGrid = {column({Red, Blue, Green}), column({Red, Green, Blue}), column({Red, Blue, Green})};
    auto forcedMove = std::make_shared<Havrel::ForcedBattleActionTutorialStep>();
    forcedMove->SpawnTiles = {Yellow, Yellow, Yellow, Purple};

    // Declared before the boards, because their generators get a plain pointer to it and must not
    // outlive it.
    Tutorial tutorial;
    TestBoard board(TileGrid(3, 3));
    board.Modules.Generator = std::make_shared<HvTutorialTileGenerator>(&tutorial);

    tutorial.Step = start;
    GridController::RegenerateGrid(board, board.Data);
    EXPECT_EQ(ToText(board.TileGrid), Drawn(R"(
        G B G
        B G B
        R R R
    )"));
    EXPECT_EQ(tutorial.GridActions, 1);

    // The colours that are left over come with the next refill.
    tutorial.Step = forcedMove;
    // The reds go, the two other rows fall by one, and three of the four prescribed colours fill
    // the top. Purple is still waiting, and the tutorial hears nothing yet.
    GridController::ProcessGrid(board, board.Data, true);
    EXPECT_EQ(ToText(board.TileGrid), Drawn(R"(
        Y Y Y
        G B G
        B G B
    )"));
    EXPECT_EQ(tutorial.GridActions, 1);
    // Now the three yellows match. Purple comes first in the refill, and with the list used up the
    // count goes to 2.
    GridController::ProcessGrid(board, board.Data, true);
    EXPECT_EQ(board.Data.GetAddedTiles().begin()->Get()->TypeIndex(), Purple);
    EXPECT_EQ(tutorial.GridActions, 2);

    // The next step with a forced action prescribes its own.
    const Vector2Int topRow[] = {{0, 2}, {1, 2}, {2, 2}};
    GridController::RemoveTiles(board, topRow, board.Data, true);
    // Yellow again, as the list starts over from its first colour.
    EXPECT_EQ(ColorsOf({board.TileGrid[{0, 2}], board.TileGrid[{1, 2}], board.TileGrid[{2, 2}]}),
              (std::vector{Yellow, Yellow, Yellow}));

    tutorial.Step = start;
    TestBoard tooLarge(TileGrid(3, 4));
    tooLarge.Modules.Generator = std::make_shared<HvTutorialTileGenerator>(&tutorial);
    // The board has four rows but the prescribed columns have three colours, so the top row asks
    // for one past the end.
    EXPECT_THROW(GridController::RegenerateGrid(tooLarge, tooLarge.Data), IndexOutOfRangeException);
}

TEST(TileGenerator, FillsBoardsOfTwoColorsThoughTheyMatch) {
    RandomTileGenerator generator({ColorType::Red, ColorType::Blue});
    std::vector<TilePtr> tiles;
    for (int seed = 0; seed < 50; ++seed) {
        Random random(seed);
        generator.GenerateFullGrid(HvGridResolver(), TileGrid(7, 5), random, tiles);
        // Just the number is checked, 7 * 5 = 35, as two colours may well leave matches.
        EXPECT_EQ(tiles.size(), 35U);
    }
}

}  // namespace
}  // namespace Brannoc
