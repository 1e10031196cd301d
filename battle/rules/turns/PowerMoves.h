#pragma once

#include <optional>

#include "battle/rules/abilities/ActiveCast.h"

namespace Havrel::Rules {

struct BattleState;

/// A hero's, with what follows from it.
bool UsePowerMove(BattleState& battle, Character& hero);
/// Anybody's power move, or the synergy that it is in. An enemy may hold it back.
bool TryCastAbility(BattleState& battle, Character& caster);
/// What it would cast. A part of a raid boss that has no power moves takes one of a part that has; none when
/// no such part is left.
std::optional<AbilityCastInfo> GetAbilityCastInfo(BattleState& battle, Character& caster);

/// After an ability outside of a move: enemies move up, the next wave comes or the battle is decided.
void PostSpecial(BattleState& battle);

}  // namespace Havrel::Rules
