/*
 * Picks one move for autoplay by rating what the board offers, where a lower rating wins. It
 * condenses the battle into the active heroes' colours and the columns that have an enemy, then
 * rates the taps, and turns to swaps when there is no tap or the single one would be wasted. Swaps
 * are tried out on a copy of the grid, which has to be put back after each trial because the next
 * one starts from it.
 */
#include "battle/rules/ai/TilesAiController.h"

#include <algorithm>
#include <bitset>

#include "data/constants/GameConstants.h"
#include "match3/GridController.h"
#include "match3/tiles/TileExtensions.h"
#include "models/battle/BattleModel.h"

namespace Havrel::Rules {

struct TilesAiController::Situation {
    explicit Situation(const BattleModel& battle) {
        for (const IBattleCharacterModel* const hero : battle.PlayerTeam.Active())
            Colors.set(static_cast<std::size_t>(hero->Color()));
        for (int column = 0; column < GameConstants::GridColumns; ++column)
            Columns[column] = battle.EnemyTeam.GetEnemyForColumn(column) != nullptr;
    }

    bool IsOwned(const TilePtr& tile) const { return Colors[static_cast<std::size_t>(tile->TypeIndex())]; }
    bool HitsEnemy(const TilePtr& tile) const { return Columns[tile->Coordinates().X]; }

    /// The less, the better.
    int RateTap(const TilePtr& tile) const {
        if (tile->SpecialTypeIndex() == TileType::Color) return IsOwned(tile) ? 0 : 1;
        // A target tile of a foreign colour comes last with 7, just behind the worst of the
        // remaining tiles, which get 5 for the colour and 1 for a column without an enemy.
        if (IsTargetTile(*tile)) return IsOwned(tile) ? 2 : 7;
        return (IsOwned(tile) ? 3 : 5) + (HitsEnemy(tile) ? 0 : 1);
    }

    std::bitset<static_cast<std::size_t>(ColorType::NoColor) + 1> Colors;
    std::bitset<GameConstants::GridColumns> Columns;
};

std::optional<TileSwap> TilesAiController::SelectTilesForMatch(const Match3InstanceData& board,
                                                               const BattleModel& battle) {
    const Situation situation(battle);
    const TileGrid& grid = board.TileGrid;
    const auto taps = GridController::GetAllTileTaps(board);
    GridController::GetAllTileSwaps(board, _swaps);

    if (!taps.empty()) {
        const TileSwap tap = std::ranges::min(
            taps, {}, [&](const TileSwap& each) { return situation.RateTap(grid[each.FromCoord]); });
        const TilePtr& tile = grid[tap.FromCoord];
        const bool isWasted = IsTargetTile(*tile) && !situation.IsOwned(tile);
        // If the best tap is a wasted one, the others rate no better, yet with several of them it
        // is made all the same.
        if (!isWasted || taps.size() > 1 || _swaps.empty()) return tap;
    }

    _trial = grid;
    std::optional<TileSwap> best;
    int bestRating = 0;
    for (const TileSwap& swap : _swaps) {
        const int rating = RateSwap(swap, *board.Modules.Resolver, situation);
        // On equal ratings the earlier swap stays, and a 0 ends the search since nothing can beat
        // it.
        if (best && rating >= bestRating) continue;
        best = swap;
        bestRating = rating;
        if (rating == 0) break;
    }
    return best;
}

int TilesAiController::RateSwap(const TileSwap& swap, const IGridResolver& resolver,
                                const Situation& situation) {
    _trial.Swap(swap);
    resolver.ResolveGrid(_trial, _groups);
    bool isOwned = false;
    bool hitsEnemy = false;
    for (std::size_t group = 0; group < _groups.size(); ++group) {
        // The first tile stands for the colour of its whole group.
        isOwned |= situation.IsOwned(_groups[group].front());
        for (const TilePtr& tile : _groups[group])
            hitsEnemy |= situation.HitsEnemy(tile);
    }
    _groups.Clear();
    // Swapping the same two cells again restores the trial grid.
    _trial.Swap(swap);
    // Colour outweighs position: an owned colour without a hit gives 1, a hit in a foreign colour
    // 2, neither 3.
    return (isOwned ? 0 : 2) + (hitsEnemy ? 0 : 1);
}

}  // namespace Havrel::Rules
