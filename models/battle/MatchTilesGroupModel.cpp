/*
 * Counts matched tiles towards a shared goal that lists, for each colour, the tile types that
 * qualify.
 */
#include "models/battle/MatchTilesGroupModel.h"

#include <algorithm>
#include <utility>

#include "data/MatchTilesGroup.h"

namespace Havrel {

MatchTilesGroupModel::MatchTilesGroupModel(std::shared_ptr<const MatchTilesGroup> goal) noexcept
    : _goal(std::move(goal)) {}

int MatchTilesGroupModel::MatchesRequired() const noexcept { return _goal->AmountRequired; }

bool MatchTilesGroupModel::ContainsColorAndType(ColorType color, TileType type) const {
    const auto* const types = _goal->TilesDict.Find(color);
    // A colour that the goal doesn't list is refused, whatever the type.
    if (!types) return false;
    // Without any type, all tiles of the colour count.
    return !*types || (*types)->empty() || std::ranges::count(**types, static_cast<int>(type)) > 0;
}

void MatchTilesGroupModel::AddMatch(ColorType color, TileType type) {
    // The count goes on past the goal: with 3 required, a fourth match makes it 4.
    if (ContainsColorAndType(color, type)) ++_matchedTilesCount;
}

}  // namespace Havrel
