#pragma once

#include <optional>
#include <vector>

#include "match3/board/Match3InstanceData.h"

namespace Havrel {
class BattleModel;
}

namespace Havrel::Rules {

/// Chooses the moves of autoplay: a tap before any swap, the heroes' colours before others, and columns with
/// an enemy before empty ones.
class TilesAiController {
public:
    /// A tap has both cells alike. None when the board has no move.
    std::optional<TileSwap> SelectTilesForMatch(const Match3InstanceData& board, const BattleModel& battle);

private:
    struct Situation;

    int RateSwap(const TileSwap& swap, const IGridResolver& resolver, const Situation& situation);

    TileGrid _trial{0, 0};
    TileGroups _groups;
    std::vector<TileSwap> _swaps;
};

}  // namespace Havrel::Rules
