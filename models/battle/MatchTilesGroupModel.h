#pragma once

#include <memory>

#include "data/ColorType.h"
#include "data/TileType.h"

namespace Havrel {

struct MatchTilesGroup;

/// How far the player is with matching so many tiles of certain colours and types.
class MatchTilesGroupModel {
public:
    explicit MatchTilesGroupModel(std::shared_ptr<const MatchTilesGroup> goal) noexcept;

    const MatchTilesGroup& Goal() const noexcept { return *_goal; }
    int MatchesRequired() const noexcept;
    int MatchedTilesCount() const noexcept { return _matchedTilesCount; }
    bool AreMatchRequirementsMet() const noexcept { return _matchedTilesCount >= MatchesRequired(); }

    bool ContainsColorAndType(ColorType color, TileType type) const;
    /// Counts the tile, if it is one of them.
    void AddMatch(ColorType color, TileType type);

private:
    std::shared_ptr<const MatchTilesGroup> _goal;
    int _matchedTilesCount = 0;
};

}  // namespace Havrel
