#pragma once

#include "battle/rules/BattleItemUse.h"
#include "battle/rules/Characters.h"

namespace Havrel::Rules {

struct BattleState;

/// Casts the item's ability without a caster: once for each target, or once for the board. False when the
/// player has none of it, or it has no ability.
bool UseBattleItem(BattleState& battle, const BattleItemUse& use, CharacterSpan targets);
void UpdateBattleItemTargets(BattleState& battle, const BattleItemResource& item);

}  // namespace Havrel::Rules
