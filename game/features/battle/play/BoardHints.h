#pragma once

#include "core/routines/Routine.h"

namespace Havrel {

class BattleController;
class GridView;

/// Suggests a move, again and again, to a player who hesitates.
class BoardHints {
public:
    BoardHints(BattleController& battle, GridView& board) noexcept : _battle(battle), _board(board) {}

    /// Once a frame. The wait is in real time, and begins anew whenever the board isn't the player's.
    void Update(bool isPlayerIdle);

private:
    Routine ShowHint();

    BattleController& _battle;
    GridView& _board;
    Routine _showing;
    float _waited = 0;
};

}  // namespace Havrel
