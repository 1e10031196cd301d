#pragma once

#include <optional>

#include "match3/board/TileSwap.h"

namespace Havrel::Rules {

struct BattleState;

/// Pass after pass, until the board is at rest or the battle decided. Then what abilities have held back
/// runs. With `isTap`, the tiles that a tap has just matched fire first.
void ProcessCascades(BattleState& battle, std::optional<TileSwap> swap, bool isTap = false);

/// Lets the board come to rest outside a move, without combos: after whatever may have changed it.
/// `forceShuffle` shuffles after the first pass. Tells whether anything has moved.
bool SolveGrid(BattleState& battle, bool forceShuffle = false);

/// After an ability has changed the board.
void ShuffleIfStuck(BattleState& battle);

}  // namespace Havrel::Rules
