/*
 * Times the search for possible swaps on a 7 by 5 board, and whole moves played on it. Both start
 * from a board with a fixed seed. The search sees the same board in each round, while each move
 * goes on from where the last one ended.
 */
#include <benchmark/benchmark.h>

#include "match3/GridController.h"
#include "match3/board/Match3InstanceData.h"
#include "match3/board/MatchData.h"
#include "match3/generators/HvTileGenerator.h"

namespace Brannoc {
namespace {

struct Game {
    explicit Game(int seed)
        : Board(TileGrid(7, 5), GridModules::OfTheGame(std::make_shared<HvTileGenerator>()), Random(seed)) {
        // Called in the body because it needs both members, and Data is constructed after Board.
        GridController::Initialize(Board, Data);
    }

    Match3InstanceData Board;
    MatchData Data;
};

void FindAllSwaps(benchmark::State& state) {
    Game game(1);
    std::vector<TileSwap> swaps;
    for (auto _ : state) {
        GridController::GetAllTileSwaps(game.Board, swaps);
        benchmark::DoNotOptimize(swaps.data());
    }
}
BENCHMARK(FindAllSwaps);

/// One swap, its match and all that follows until the board is at rest.
void PlayMove(benchmark::State& state) {
    Game game(1);
    Random player(1);
    std::vector<TileSwap> swaps;
    for (auto _ : state) {
        GridController::GetAllTileSwaps(game.Board, swaps);
        // A board without a swap is shuffled until it has one, as there would be nothing to pick
        // from below.
        while (swaps.empty()) {
            GridController::ShuffleGrid(game.Board, game.Data);
            GridController::GetAllTileSwaps(game.Board, swaps);
        }
        const TileSwap swap = swaps[player.Next(static_cast<int>(swaps.size()))];
        GridController::SwapTiles(game.Board, swap, game.Data);
        // Only the first pass is told of the swap. The later ones go on for as long as the data
        // says that the grid changes.
        GridController::ProcessGrid(game.Board, game.Data, true, swap);
        while (game.Data.ModifiesGrid())
            GridController::ProcessGrid(game.Board, game.Data, true);
    }
}
BENCHMARK(PlayMove);

}  // namespace
}  // namespace Brannoc
