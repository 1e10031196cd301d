#pragma once

#include <optional>

#include "battle/rules/abilities/ActiveCast.h"

namespace Havrel::Rules {

class AbilityPayload;
struct BattleState;

/// Fixes what the formulas of a new cast read: the ability's parameters at its level, and the levels of
/// caster and target. An inflicted ability takes its parameters from the run that inflicts it, where that has
/// them.
void PopulateCastAbilityParameters(BattleState& battle, ActiveCast& cast, const AbilityPayload* parent);

/// What the design gives as "AbilityPower" for exactly that level, if anything.
std::optional<double> GetAbilityPower(const BattleState& battle, const CompiledAbility& ability, int level);

/// The level at which a character has its abilities of a type.
int GetAbilityLevelByAbilityType(Character& character, AbilityType type) noexcept;

}  // namespace Havrel::Rules
