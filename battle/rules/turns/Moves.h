#pragma once

#include "match3/board/TileSwap.h"

// A move on the board, with the enemies' answer. False, and no change, when it is none.

namespace Havrel::Rules {

struct BattleState;

bool SwapTiles(BattleState& battle, const TileSwap& swap);
bool ActivateTile(BattleState& battle, Vector2Int coordinates);

}  // namespace Havrel::Rules
