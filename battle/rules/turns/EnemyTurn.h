#pragma once

#include "battle/rules/Characters.h"

namespace Havrel::Rules {

struct BattleState;

/// The board is at rest: the turn goes to the enemies, and comes back unless the battle is decided.
void PostBoardActions(BattleState& battle, bool decreaseTurnCountdown);

/// False when it leaves them out, or finds nobody to hit.
bool ExecuteEnemyBasicAttack(BattleState& battle, IEnemyModel& enemy);
void ExecuteEnemyBasicAttack(BattleState& battle, IEnemyModel& enemy, Character& target);

}  // namespace Havrel::Rules
