/*
 * Counts a player's idle time and then plays a tile hint frame by frame, dropping it as soon as
 * the player is no longer idle.
 */
#include "game/features/battle/play/BoardHints.h"

#include "battle/rules/BattleController.h"
#include "engine/loop/Time.h"
#include "game/features/battle-view/board/GridView.h"

namespace Havrel {

void BoardHints::Update(bool isPlayerIdle) {
    if (_showing && (!isPlayerIdle || !_showing.MoveNext())) _showing = {};
    _waited = isPlayerIdle && !_showing ? _waited + Time::RealFrameTime() : 0;
    if (!isPlayerIdle || _waited < _board.Settings.SecondsBeforeHint) return;
    // Reset even if ShowHint finds no move, so the next search waits the full time again.
    _waited = 0;
    _showing = ShowHint();
}

Routine BoardHints::ShowHint() {
    const auto move = _battle.FindHint();
    if (!move) return {};
    return _board.DoTileHint(*_battle.Grid()[move->FromCoord], move->FromCoord, move->ToCoord);
}

}  // namespace Havrel
