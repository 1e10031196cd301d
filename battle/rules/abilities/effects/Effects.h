#pragma once

#include <span>

#include "battle/rules/abilities/CompiledAbility.h"

namespace Havrel::Rules {

/// In order, until the battle ends. Those that need a higher level are left out.
void ApplyEffects(AbilityPayload& run, std::span<const CompiledEffect> effects);

/// For a kind that has no handler, one that reports it.
EffectHandler FindEffectHandler(const RecordType& kind);

using EffectFunction = EffectTargets(AbilityPayload& run, const CompiledEffect& effect);

// AttackEffects.cpp
EffectFunction ApplyDamageEffect, ApplyForceAttackEffect, ApplyForceAbilityEffect;
// VitalsEffects.cpp
EffectFunction ApplyHealEffect, ApplySetHealthBasedOnCharacterEffect, ApplyAddChargeEffect,
    ApplyRemoveChargeEffect, ApplyAddArmorEffect, ApplyRemoveArmorEffect, ApplyRepairArmorEffect;
// CounterEffects.cpp
EffectFunction ApplyIncreaseCounterEffect, ApplySetCounterEffect, ApplyDecreaseCounterEffect,
    ApplyModifyAfflictionDurationEffect, ApplyExpireEffect;
// AfflictionEffects.cpp
EffectFunction ApplyStatusEffect, ApplyTagTargetEffect, ApplyImmunityAgainstCriticalEffect, ApplyTauntEffect,
    ApplyStealthEffect, ApplyInflictEffect, ApplyRemoveInflictedEffect, ApplyTransferAfflictionEffect,
    ApplyFlipAfflictionEffect;
// BoardEffects.cpp
EffectFunction ApplyDestroyGemEffect, ApplyReplaceTilesEffect, ApplyReplaceTilesWithTargetColorEffect,
    ApplyModifyGemOddsEffect;
// CharacterEffects.cpp
EffectFunction ApplyResurrectEffect, ApplySpawnCharacterEffect, ApplyTransformCharacterEffect;

}  // namespace Havrel::Rules
