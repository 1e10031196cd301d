/*
 * Plays random games and checks what must hold whatever the moves are: the board is full, no uid
 * is doubled and no line of three is left. The first test spreads its seeds over threads, where
 * each game has its own board and random numbers. The second plays one game twice on the same
 * board and counts allocations, which must stop once the buffers have grown.
 */
#include <algorithm>
#include <atomic>
#include <gtest/gtest.h>
#include <thread>

#include "tests/kit/Allocations.h"
#include "tests/match3/TestBoard.h"

namespace Brannoc {
namespace {

// Looks only right and up, since a line is found from its left or lower end. Needs a full board,
// because it dereferences the tiles.
bool HasThreeInLine(const TileGrid& grid) {
    const auto isLine = [&](Vector2Int at, Vector2Int step) {
        const Vector2Int last = at + step + step;
        return grid.CoordinatesAreValid(last) && grid[at]->TypeIndex() == grid[at + step]->TypeIndex() &&
               grid[at]->TypeIndex() == grid[last]->TypeIndex();
    };
    return std::ranges::any_of(grid.Tiles(), [&](const TilePtr& tile) {
        return isLine(tile->Coordinates(), {1, 0}) || isLine(tile->Coordinates(), {0, 1});
    });
}

/// Plays one board at random and looks after every move whether it is still sound.
void PlayBoard(int seed, int moves) {
    TestBoard board(TileGrid(7, 5), seed);
    GridController::Initialize(board, board.Data);
    Random player(seed);
    const auto check = [&](bool holds, const char* what) {
        if (!holds)
            ADD_FAILURE() << "Seed " << seed << ": it isn't true that " << what << ".\n"
                          << ToText(board.TileGrid);
    };

    // New entries are 0 and moves count from 1, so an entry equals the current move just when the
    // uid was seen earlier in the same pass.
    std::vector<int> lastMoveOf;  // that saw a uid
    for (int move = 1; move <= moves; ++move) {
        board.PlayRandomMove(player, [&] {
            check(board.Data.GetRemovedTiles().size() == board.Data.GetAddedTiles().size(),
                  "as many tiles come as go");
        });
        lastMoveOf.resize(board.Generator().NextTileUid);
        for (const TilePtr& tile : board.TileGrid.Tiles()) {
            // Ends the game at a hole, which the code below would dereference.
            if (!tile) return check(false, "the board is full");
            check(std::exchange(lastMoveOf.at(tile->Uid()), move) != move, "every uid is there once");
        }
        check(!HasThreeInLine(board.TileGrid), "no match is left");
    }
}

TEST(Endurance, AMillionRandomMovesKeepTheBoardsSound) {
    constexpr int Boards = 1000;
    std::atomic<int> next = 0;
    // Declared after the counter, so the threads are joined before it goes. hardware_concurrency
    // may return 0.
    std::vector<std::jthread> threads(std::max(1U, std::thread::hardware_concurrency()));
    for (std::jthread& thread : threads) {
        thread = std::jthread([&] {
            for (int seed = next++; seed < Boards; seed = next++)
                PlayBoard(seed, 1000);
        });
    }
}

TEST(Endurance, PlayingAllocatesNothingOnceWarm) {
    TestBoard board(TileGrid(7, 5));
    const auto playGame = [&] {
        // Both rounds draw the same numbers, so the second needs no more room than the first.
        board.Random = Random(1);
        Random player(1);
        const std::size_t before = AllocationCount();
        GridController::Initialize(board, board.Data);
        for (int move = 0; move < 1000; ++move)
            board.PlayRandomMove(player, [] {});
        return AllocationCount() - before;
    };
    EXPECT_GT(playGame(), 0U);
    EXPECT_EQ(playGame(), 0U);
}

}  // namespace
}  // namespace Brannoc
