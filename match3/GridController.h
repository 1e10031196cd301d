#pragma once

#include <optional>
#include <span>
#include <vector>

#include "match3/board/TileSwap.h"
#include "match3/tiles/TilePtr.h"
#include "support/pools/ListPool.h"

namespace Brannoc {

class MatchData;
struct Match3InstanceData;

/// Everything that can be done to a board. Each operation tells in the match data what it did; apart from
/// `DeleteGrid` and `MarkTileForReplace` it clears them first.
///
/// A move of the player is `SwapTiles` and `ProcessGrid` with the swap, or `UseTileEffect`; then
/// `ProcessGrid` again for as long as the board changes.
namespace GridController {

/// Fills a new board, in which a move is possible unless ten attempts haven't found one.
void Initialize(Match3InstanceData& instance, MatchData& matchData);

/// Exchanges two neighbours if that makes a match. The board still has to be processed.
bool SwapTiles(Match3InstanceData& instance, const TileSwap& swap, MatchData& matchData);
/// Fires the tile in a cell; false if there is none with an effect.
bool UseTileEffect(Match3InstanceData& instance, Vector2Int coordinates, MatchData& matchData,
                   bool postProcess);
/// Destroys tiles. Special ones fire.
void RemoveTiles(Match3InstanceData& instance, std::span<const Vector2Int> coordinates, MatchData& matchData,
                 bool tilesAreMatched);

/// Resolves the matches on the board, and with `postProcess` lets the tiles fall and refills it.
void ProcessGrid(Match3InstanceData& instance, MatchData& matchData, bool postProcess,
                 const std::optional<TileSwap>& swap = std::nullopt);
/// Lets the tiles fall, refills the board and tells whether a move is left.
void PostProcessGrid(Match3InstanceData& instance, MatchData& matchData);
void ShuffleGrid(Match3InstanceData& instance, MatchData& matchData);

bool HasValidMoves(const Match3InstanceData& instance);
/// All swaps that make a match, each pair of cells once.
void GetAllTileSwaps(const Match3InstanceData& instance, std::vector<TileSwap>& swaps);
ListPool<TileSwap>::List GetAllTileSwaps(const Match3InstanceData& instance);
/// All tiles that can be fired by tapping them.
ListPool<TileSwap>::List GetAllTileTaps(const Match3InstanceData& instance);

/// Fills the board anew, whether or not that leaves a move.
void RegenerateGrid(Match3InstanceData& instance, MatchData& matchData);
void DeleteGrid(Match3InstanceData& instance, MatchData& matchData);
/// Puts a tile in the place of another, with `postProcess` at once, else together with the next one.
void MarkTileForReplace(const BaseTile& tileToReplace, TilePtr newTile, Match3InstanceData& instance,
                        MatchData& matchData, bool postProcess);

}  // namespace GridController
}  // namespace Brannoc
