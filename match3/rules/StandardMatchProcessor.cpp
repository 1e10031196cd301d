#include "match3/rules/StandardMatchProcessor.h"

#include <algorithm>
#include <ranges>

#include "match3/board/TileGrid.h"
#include "match3/rules/ProcessorResults.h"
#include "support/random/Shuffle.h"

namespace Brannoc {
namespace {

/// In the numbering of the tiles that only this processor makes.
constexpr TileType StandardColorMatch{4};

/// Each pair of groups is compared once, and not again when one of them has grown: a group may stay apart
/// from another whose tiles it shares. Recorded battles rely on it.
void ConsolidateGroups(TileGroups& groups) {
    const auto shareTiles = [&](std::size_t left, std::size_t right) {
        return std::ranges::find_first_of(groups[right], groups[left]) != groups[right].end();
    };
    for (std::size_t i = 0; i + 1 < groups.size(); ++i) {
        for (std::size_t j = i + 1; j < groups.size();) {
            if (shareTiles(i, j)) {
                groups.Merge(i, j);
            } else {
                ++j;
            }
        }
    }
}

class Processing {
public:
    Processing(const TileGrid& grid, ProcessorResults& results, const std::optional<TileSwap>& swap,
               Random& random)
        : _grid(grid), _results(results), _swap(swap), _random(random) {}

    /// The tile of the group that is to become a special one: the one that the player moved, else any.
    TilePtr FindTileToReplace(TileGroup group) const {
        if (_swap) {
            for (const Vector2Int moved : {_swap->ToCoord, _swap->FromCoord}) {
                const TilePtr& tile = _grid[moved];
                if (std::ranges::find(group, tile) != group.end()) return tile;
            }
        }
        Shuffle(group, _random);
        const auto found = std::ranges::find_if(
            group, [this](const TilePtr& tile) { return !IsConverted(*tile) && !tile->HasEffect(); });
        return found == group.end() ? nullptr : *found;
    }

    void Convert(const TilePtr& tile, TilePtr specialTile) {
        _results.MatchedTiles.Add(tile);
        _results.ModifedTiles.push_back(std::move(specialTile));
    }

    void Process(TileGroup group) {
        for (const TilePtr& tile : group) {
            if (IsConverted(*tile) && !tile->HasEffect()) {
                _results.TileMatchWaves.Set(tile, 0);
            } else {
                ProcessTile(tile, 0);
            }
        }
    }

    /// Special tiles are born where one was matched: that one fires, but its place stays taken.
    void RemoveMatchedTiles() {
        for (const TilePtr& tile : _results.MatchedTiles | std::views::reverse)
            if (tile->RemovedWhenMatched() && !IsConverted(*tile)) _results.RemovedTiles.push_back(tile);
    }

private:
    bool IsConverted(const BaseTile& tile) const {
        return std::ranges::any_of(_results.ModifedTiles, [&](const TilePtr& specialTile) {
            return specialTile->Uid() == tile.Uid();
        });
    }

    void ProcessTile(TilePtr tile, int wave) {
        _results.MatchedTiles.Add(tile);
        if (!tile->RemovedWhenMatched()) return;

        const int* earlierWave = _results.TileMatchWaves.Find(tile);
        if (earlierWave && *earlierWave <= wave) return;
        _results.TileMatchWaves.Set(tile, wave);

        if (!tile->HasEffect()) return;
        // Nothing moves meanwhile: a tile that is reached again hits the same tiles.
        TileHits& hits = _results.AdditionalMatches;
        hits.Add(tile, _grid);
        for (std::size_t i = 0; i < hits.Of(tile).size(); ++i)
            ProcessTile(hits.Of(tile)[i], wave + 1);
    }

    const TileGrid& _grid;
    ProcessorResults& _results;
    const std::optional<TileSwap>& _swap;
    Random& _random;
};

}  // namespace

void StandardMatchProcessor::ProcessMatches(const TileGrid& grid, TileGroups& groups,
                                            ProcessorResults& results, const std::optional<TileSwap>& swap,
                                            Random& random) const {
    results.Clear();
    ConsolidateGroups(groups);

    Processing processing(grid, results, swap, random);
    for (std::size_t i = 0; i < groups.size(); ++i) {
        const TileGroup group = groups[i];
        const TileType specialType = GetGroupSpecialTile(group);
        if (specialType != TileType::Base) {
            if (const TilePtr tile = processing.FindTileToReplace(group)) {
                if (TilePtr specialTile = MakeSpecialTile(*tile, specialType))
                    processing.Convert(tile, std::move(specialTile));
            }
        }
        processing.Process(group);
    }
    processing.RemoveMatchedTiles();
}

TileType StandardMatchProcessor::GetGroupSpecialTile(TileGroup group) const {
    if (group.size() >= ColorMatchCreationCount) return StandardColorMatch;
    if (group.size() >= CrossCreationCount) return BombTile.SpecialType;
    return TileType::Base;
}

TilePtr StandardMatchProcessor::MakeSpecialTile(const BaseTile& tile, TileType specialType) const {
    const TileKind& kind = specialType == StandardColorMatch ? ColorMatchTile : BombTile;
    return tile.Replacement(kind, tile.Uid(), tile.TypeIndex(), specialType);
}

}  // namespace Brannoc
