#pragma once

#include "battle/rules/Characters.h"

namespace Havrel::Rules {

struct BattleState;

/// Makes the heroes.
void InitializeBattle(BattleState& battle);
/// The board and the first wave come, and all cast what they cast at the start.
void StartBattle(BattleState& battle);

/// Its passive ability, and what that does at the start of a wave.
void CastPassives(BattleState& battle, Character& caster);
/// For somebody who comes in the middle of a wave: its group bonus, too.
void CastBattleStartOutsideOfWaveStart(BattleState& battle, Character& caster);

}  // namespace Havrel::Rules
