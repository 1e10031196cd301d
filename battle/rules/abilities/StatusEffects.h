#pragma once

#include "battle/rules/abilities/ActiveCast.h"
#include "battle/rules/abilities/CompiledAbility.h"

// How status effects come onto characters and go off them.

namespace Havrel::Rules {

/// Lays the effect on the target, and on its equipment where it counts there, too. Others hear of a buff or
/// debuff.
void ApplyStatusEffectDirect(BattleState& battle, const CompiledEffect& effect, const CastPtr& owner,
                             Character* caster, Character& target);

/// An affliction takes the place of an older one of the same ability. What comes in a turn that doesn't count
/// for it waits before it counts down.
void RegisterEffectOnCharacter(BattleState& battle, Character& character,
                               const std::shared_ptr<StatusEffect>& effect);

/// Takes off all that the effect's cast has brought, and ends the cast of an affliction.
void UnregisterEffect(BattleState& battle, Character& target, const StatusEffect& effect);
/// Off its equipment, too. The cast stays in force.
void UnregisterEffectOnTarget(BattleState& battle, Character& target, const CastAbility& cast);
void UnregisterAllEffectOnTarget(BattleState& battle, Character& target);

/// Takes off everybody what doesn't outlast this caster.
void RemovePassiveEffects(BattleState& battle, const Character& caster);

}  // namespace Havrel::Rules
