/*
 * Picks a random swap, or a random tap if the board has no swap, and tries a swap on a copy of the
 * grid to decide which way round to return it.
 */
#include "battle/rules/ai/BoardHint.h"

#include "match3/GridController.h"

namespace Havrel::Rules {

std::optional<TileSwap> FindHint(const Match3InstanceData& board, Random& random) {
    auto moves = GridController::GetAllTileSwaps(board);
    if (moves.empty()) moves = GridController::GetAllTileTaps(board);
    if (moves.empty()) return std::nullopt;

    const TileSwap move = moves[random.Next(0, static_cast<int>(moves.size()))];
    TileGrid swapped = board.TileGrid;
    if (move.FromCoord != move.ToCoord) swapped.Swap(move);
    // When the tile now at ToCoord makes no match, the two ends trade places. For a tap both are
    // the same.
    const bool matches =
        board.Modules.Resolver->TileCreatesMatch(swapped, *swapped[move.ToCoord], move.ToCoord);
    return matches ? move : TileSwap{move.ToCoord, move.FromCoord};
}

}  // namespace Havrel::Rules
