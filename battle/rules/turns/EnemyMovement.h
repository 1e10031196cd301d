#pragma once

#include "battle/rules/Characters.h"

// Enemies come nearer until one of them stands in front.

namespace Havrel::Rules {

struct BattleState;

inline constexpr int VisibleRows = 3;

/// Unless the phase holds them where they are.
void MoveEnemiesWave(BattleState& battle);
/// Those that come into view enter. The first wave only walks to where the design has put it.
void MoveEnemiesForward(BattleState& battle, bool isInitialPhase);
void MoveEnemyElementForward(BattleState& battle, IEnemyElementModel& element, int rows, bool isInitialPhase);
/// By one row, to make room for a minion.
void MoveEnemiesBackward(BattleState& battle);

}  // namespace Havrel::Rules
