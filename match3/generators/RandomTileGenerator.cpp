/*
 * Fills the empty cells of a board with tiles of random colours, and deals out the tiles that can
 * move anew when it shuffles. Filling works on a trial grid: each new tile is placed there before
 * the next cell is looked at, so later choices see earlier ones while the board itself stays
 * untouched. Both ways of filling share one path and differ only in whether ready-made matches are
 * avoided.
 */
#include "match3/generators/RandomTileGenerator.h"

#include <algorithm>

#include "match3/generators/EmptyCell.h"
#include "support/random/Shuffle.h"

namespace Brannoc {

void RandomTileGenerator::GenerateFullGrid(const IGridResolver& resolver, const TileGrid& grid,
                                           Random& random, std::vector<TilePtr>& tiles) {
    GenerateTiles(resolver, grid, random, true, tiles);
}

void RandomTileGenerator::GenerateNewTiles(const IGridResolver& resolver, const TileGrid& grid,
                                           Random& random, std::vector<TilePtr>& tiles) {
    GenerateTiles(resolver, grid, random, false, tiles);
}

void RandomTileGenerator::GenerateTiles(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                                        bool isNewGrid, std::vector<TilePtr>& tiles) {
    tiles.clear();
    BeginTiles(grid);
    // The hooks before and after run even for a full board; only the work on the trial grid is
    // skipped.
    if (std::ranges::find(grid.Tiles(), nullptr) != grid.Tiles().end())
        FillEmptyCells(resolver, grid, random, isNewGrid, tiles);
    EndTiles(tiles);
}

void RandomTileGenerator::FillEmptyCells(const IGridResolver& resolver, const TileGrid& grid, Random& random,
                                         bool isNewGrid, std::vector<TilePtr>& tiles) {
    _trial.ShowTilesOf(grid);
    // What stands on the board counts as its clones look.
    for (const TilePtr& tile : grid.Tiles())
        if (tile && tile->Kind().LosesColorWhenCloned) _trial.Place(tile->Clone(), tile->Coordinates());

    for (int x = 0; x < grid.Width(); ++x) {
        for (int y = 0; y < grid.Height(); ++y) {
            const Vector2Int at{x, y};
            if (_trial[at]) continue;
            TilePtr tile = GenerateTile({_trial, at, resolver, isNewGrid}, random);
            // Raised only after the tile is made, so that an override of GenerateTile finds the
            // uid to use in NextTileUid.
            ++NextTileUid;
            tiles.push_back(tile);
            // The list has its own pointer by now, so this one can be moved away.
            _trial.Place(std::move(tile), at);
        }
    }
    _trial.Clear();
}

TilePtr RandomTileGenerator::GenerateTile(const EmptyCell& cell, Random& random) {
    // With fewer colours there are cells in which each of them makes a match.
    const bool canAvoidMatches = _validTypeIndices.size() >= 3;
    for (;;) {
        const int choice = random.Next(static_cast<int>(_validTypeIndices.size()));
        TilePtr tile = cell.Grid.MakeTile(DefaultTile, NextTileUid, _validTypeIndices.at(choice),
                                          TileType::None, cell.At);
        // A rejected tile is drawn again under the same uid. If red stands twice to the left and
        // blue twice below, only a third colour ends the loop.
        if (!cell.IsOnNewGrid || !canAvoidMatches || !cell.WouldMatch(*tile)) return tile;
    }
}

void RandomTileGenerator::ShuffleGrid(const IGridResolver&, const TileGrid& grid, Random& random,
                                      std::vector<TilePtr>& tiles) {
    tiles.clear();
    const auto canMove = [](const TilePtr& tile) { return tile && tile->CanMove(); };
    std::ranges::copy_if(grid.Tiles(), std::back_inserter(tiles), canMove);
    Shuffle(tiles, random);

    // Clones take the places: views follow the uids, and recorded battles rely on the colours that some lose.
    std::size_t next = 0;
    // The shuffled tiles fill the front of the list, one for each cell that can move, so `next`
    // can't run past them. With A, a fixed F and B shuffled to B, A, the list becomes B in A's
    // cell, A in B's cell, then F's clone.
    for (const TilePtr& tile : grid.Tiles()) {
        if (canMove(tile)) {
            tiles[next] = tiles[next]->Clone(tile->Coordinates());
            ++next;
        } else if (tile) {
            tiles.push_back(tile->Clone());
        }
    }
}

}  // namespace Brannoc
