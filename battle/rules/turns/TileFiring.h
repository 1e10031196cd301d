#pragma once

#include "battle/rules/turns/TileTargets.h"
#include "match3/board/MatchData.h"

// Matched tiles hurt the enemies and charge the heroes of their colour.

namespace Havrel::Rules {

/// From left to right and from the lowest row up; homing tiles last.
void FireTiles(BattleState& battle, const MatchData& matchData);
/// One that flies at nobody still charges.
void FireTile(BattleState& battle, const TilePtr& tile, TileTarget target);

}  // namespace Havrel::Rules
