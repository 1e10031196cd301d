/*
 * Carries out the operations on a match-3 board by passing the grid through the modules of the
 * instance. The resolver finds groups, the processor turns them into results, the collapser lists
 * the falls and the generator makes new tiles; the functions here apply what comes back to the
 * grid and report it in the match data. The steps hand their lists over through the shared
 * `Workspace`, and each list is emptied after use, as the next operation fills it again.
 * `PostProcessGrid` has to follow the removal of tiles, since it closes the gaps and refills the
 * board.
 */
#include "match3/GridController.h"

#include <algorithm>

#include "match3/board/Match3InstanceData.h"
#include "match3/board/MatchData.h"

namespace Brannoc::GridController {
namespace {

void PlaceGeneratedTilesInGrid(Match3InstanceData& instance, MatchData& matchData) {
    for (TilePtr& tile : instance.Workspace.Tiles) {
        matchData.AddTile(tile);
        // Read before the move below, which leaves `tile` null.
        const Vector2Int at = tile->Coordinates();
        instance.TileGrid.Place(std::move(tile), at);
    }
    instance.Workspace.Tiles.clear();
}

// Expects the groups in `Workspace.Groups`, whether the resolver found them or a caller such as
// `UseTileEffect` wrote them by hand.
void ProcessMatches(Match3InstanceData& instance, MatchData& matchData,
                    const std::optional<TileSwap>& swap = std::nullopt) {
    TileGrid& grid = instance.TileGrid;
    ProcessorResults& results = instance.Workspace.Results;
    instance.Modules.Processor->ProcessMatches(grid, instance.Workspace.Groups, results, swap,
                                               instance.Random);
    for (const TilePtr& tile : results.MatchedTiles)
        matchData.MatchTile(tile);
    // Removed tiles leave the grid before modified ones are placed. The other way round, a
    // modified tile in the cell of a removed one would be taken out again.
    for (const TilePtr& tile : results.RemovedTiles) {
        matchData.RemoveTile(tile);
        grid.Take(tile->Coordinates());
    }
    for (const TilePtr& tile : results.ModifedTiles) {
        matchData.ModifyTile(tile);
        grid.Place(tile, tile->Coordinates());
    }
    matchData.SetTileWaves(results.TileMatchWaves);
    matchData.SetAdditionalMatches(std::move(results.AdditionalMatches));
    // Nothing but the match data keeps the tiles from here on.
    results.Clear();
    instance.Workspace.Groups.Clear();
}

void CollapseGrid(Match3InstanceData& instance, MatchData& matchData) {
    std::vector<TileMove>& moves = instance.Workspace.Moves;
    instance.Modules.Collapser->CollapseGrid(instance.TileGrid, moves);
    // The collapser only lists the moves; they are applied here one by one in its order, so a cell
    // that one tile leaves can be filled by a later move.
    for (const TileMove& move : moves) {
        instance.TileGrid.Place(instance.TileGrid.Take(move.Tile->Coordinates()), move.NewCoordinates);
        matchData.MoveTile(move.Tile);
    }
    moves.clear();
}

void GenerateNewTiles(Match3InstanceData& instance, MatchData& matchData) {
    instance.Modules.Generator->GenerateNewTiles(*instance.Modules.Resolver, instance.TileGrid,
                                                 instance.Random, instance.Workspace.Tiles);
    PlaceGeneratedTilesInGrid(instance, matchData);
}

// Empty cells are null in the grid, so both checks answer no for them.
bool CanMove(const TilePtr& tile) { return tile && tile->CanMove(); }
bool CanBeTapped(const TilePtr& tile) { return tile && tile->TapToTrigger(); }

/// Calls back with every swap that makes a match until it is told to stop; true if it was.
template <class Found>
bool FindTileSwaps(const Match3InstanceData& instance, Found shouldStop) {
    const TileGrid& grid = instance.TileGrid;
    const IGridResolver& resolver = *instance.Modules.Resolver;
    const auto isFound = [&](const BaseTile& tile, Vector2Int to) {
        // The bounds come first, as a tile at the right or top edge asks for a cell outside the
        // grid.
        if (!grid.CoordinatesAreValid(to) || !CanMove(grid[to])) return false;
        const TileSwap swap{tile.Coordinates(), to};
        return (tile.CanBeMatched() || grid[to]->CanBeMatched()) && resolver.SwapCreatesMatch(grid, swap) &&
               shouldStop(swap);
    };
    return std::ranges::any_of(grid.Tiles(), [&](const TilePtr& tile) {
        // Looking only one cell along X and one along Y in the positive direction tries each pair
        // once: (2,3) with (3,3) is tried from (2,3) and not again from (3,3).
        return CanMove(tile) && (isFound(*tile, tile->Coordinates() + Vector2Int{1, 0}) ||
                                 isFound(*tile, tile->Coordinates() + Vector2Int{0, 1}));
    });
}

bool GridContainsPossibleMatches(const Match3InstanceData& instance) {
    return FindTileSwaps(instance, [](const TileSwap&) { return true; });
}

bool GridContainsTappableTiles(const Match3InstanceData& instance) {
    return std::ranges::any_of(instance.TileGrid.Tiles(), CanBeTapped);
}

}  // namespace

void Initialize(Match3InstanceData& instance, MatchData& matchData) {
    constexpr int Attempts = 10;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        // Each attempt clears the match data, so only the tiles of the last board are reported. If
        // all ten fail, the tenth board stays.
        RegenerateGrid(instance, matchData);
        // Only swaps count here, not taps as in `HasValidMoves`, so a board that offers nothing
        // but tappable tiles is made anew.
        if (GridContainsPossibleMatches(instance)) return;
    }
}

bool SwapTiles(Match3InstanceData& instance, const TileSwap& swap, MatchData& matchData) {
    matchData.Clear();
    TileGrid& grid = instance.TileGrid;
    // Each refusal comes before the first change, so it leaves the grid as it was and the match
    // data cleared.
    if (!grid.CoordinatesAreValid(swap.FromCoord) || !grid.CoordinatesAreValid(swap.ToCoord)) return false;

    const TilePtr from = grid[swap.FromCoord];
    const TilePtr to = grid[swap.ToCoord];
    if (!CanMove(from) || !CanMove(to) || !TileGrid::TilesAreNeighbour(*from, *to) ||
        !instance.Modules.Resolver->SwapCreatesMatch(grid, swap))
        return false;

    grid.Swap(swap);
    matchData.MoveTile(from);
    matchData.MoveTile(to);
    return true;
}

bool UseTileEffect(Match3InstanceData& instance, Vector2Int coordinates, MatchData& matchData,
                   bool postProcess) {
    matchData.Clear();
    const TilePtr& tile = instance.TileGrid[coordinates];
    if (!tile || !tile->HasEffect()) return false;

    TileGroups& groups = instance.Workspace.Groups;
    // The tile is passed on as a group of its own. Groups left from before would be processed
    // along with it, hence the clearing.
    groups.Clear();
    groups.Items().push_back(tile);
    groups.Close();
    ProcessMatches(instance, matchData);
    if (postProcess) PostProcessGrid(instance, matchData);
    return true;
}

void RemoveTiles(Match3InstanceData& instance, std::span<const Vector2Int> coordinates, MatchData& matchData,
                 bool tilesAreMatched) {
    matchData.Clear();
    TileGroups& groups = instance.Workspace.Groups;
    groups.Clear();
    // Each tile gets a group of its own, so tiles that don't touch aren't taken for one match.
    // Three coordinates, one of them empty, give two groups of one tile.
    for (const Vector2Int at : coordinates) {
        const TilePtr& tile = instance.TileGrid[at];
        if (!tile) continue;
        matchData.RemoveTile(tile);
        // The flag changes only this report; the processing is the same either way.
        if (tilesAreMatched) matchData.MatchTile(tile);
        groups.Items().push_back(tile);
        groups.Close();
    }
    ProcessMatches(instance, matchData);
    PostProcessGrid(instance, matchData);
}

void ProcessGrid(Match3InstanceData& instance, MatchData& matchData, bool postProcess,
                 const std::optional<TileSwap>& swap) {
    matchData.Clear();
    instance.Modules.Resolver->ResolveGrid(instance.TileGrid, instance.Workspace.Groups);
    // This is a single pass. Tiles that fall or are added afterwards may form new matches, which
    // wait for the next call.
    ProcessMatches(instance, matchData, swap);
    if (postProcess) PostProcessGrid(instance, matchData);
}

void PostProcessGrid(Match3InstanceData& instance, MatchData& matchData) {
    CollapseGrid(instance, matchData);
    GenerateNewTiles(instance, matchData);
    // Checked last, because the falls and the new tiles decide which moves there are. The flag is
    // only set here, not reset when a move exists.
    if (!HasValidMoves(instance)) matchData.NoMoreMatches = true;
}

void ShuffleGrid(Match3InstanceData& instance, MatchData& matchData) {
    matchData.Clear();
    std::vector<TilePtr>& tiles = instance.Workspace.Tiles;
    instance.Modules.Generator->ShuffleGrid(*instance.Modules.Resolver, instance.TileGrid, instance.Random,
                                            tiles);
    // Emptied before the tiles are put back by the coordinates they now carry, so that no cell
    // keeps an old tile. Whether a move is left isn't checked here.
    instance.TileGrid.Clear();
    for (const TilePtr& tile : tiles) {
        instance.TileGrid.Place(tile, tile->Coordinates());
        matchData.MoveTile(tile);
    }
    tiles.clear();
}

bool HasValidMoves(const Match3InstanceData& instance) {
    // A tappable tile is a move too, so a board without a matching swap can still go on.
    return GridContainsTappableTiles(instance) || GridContainsPossibleMatches(instance);
}

void GetAllTileSwaps(const Match3InstanceData& instance, std::vector<TileSwap>& swaps) {
    swaps.clear();
    FindTileSwaps(instance, [&](const TileSwap& swap) {
        swaps.push_back(swap);
        // Never stops the search, so that it goes through the whole grid.
        return false;
    });
}

ListPool<TileSwap>::List GetAllTileSwaps(const Match3InstanceData& instance) {
    auto swaps = ListPool<TileSwap>::Get();
    GetAllTileSwaps(instance, swaps);
    return swaps;
}

// A tap is written as a swap of a cell with itself, so taps and swaps fit one type of list: a tile
// at (2,5) gives (2,5) to (2,5).
ListPool<TileSwap>::List GetAllTileTaps(const Match3InstanceData& instance) {
    auto taps = ListPool<TileSwap>::Get();
    for (const TilePtr& tile : instance.TileGrid.Tiles())
        if (CanBeTapped(tile)) taps.push_back({tile->Coordinates(), tile->Coordinates()});
    return taps;
}

void RegenerateGrid(Match3InstanceData& instance, MatchData& matchData) {
    matchData.Clear();
    instance.TileGrid.Clear();
    instance.Modules.Generator->GenerateFullGrid(*instance.Modules.Resolver, instance.TileGrid,
                                                 instance.Random, instance.Workspace.Tiles);
    PlaceGeneratedTilesInGrid(instance, matchData);
}

void DeleteGrid(Match3InstanceData& instance, MatchData& matchData) {
    // Reported first, as the tiles can't be found in the grid once it is cleared.
    for (const TilePtr& tile : instance.TileGrid.Tiles())
        if (tile) matchData.RemoveTile(tile);
    instance.TileGrid.Clear();
}

void MarkTileForReplace(const BaseTile& tileToReplace, TilePtr newTile, Match3InstanceData& instance,
                        MatchData& matchData, bool postProcess) {
    // The cell is noted now, so the board should not shift before the call that applies it. Two
    // calls without `postProcess` and a third with it replace three tiles, followed by one fall
    // and refill.
    instance.Replacements.push_back({std::move(newTile), tileToReplace.Coordinates()});
    if (!postProcess) return;
    for (const TileMove& replacement : instance.Replacements) {
        matchData.ModifyTile(replacement.Tile);
        instance.TileGrid.Place(replacement.Tile, replacement.NewCoordinates);
    }
    instance.Replacements.clear();
    PostProcessGrid(instance, matchData);
}

}  // namespace Brannoc::GridController
