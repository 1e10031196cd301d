/*
 * Links each kind of effect record to the function that carries it out, and runs the effects of an
 * ability in order. ApplyEffects calls each effect's handler inside a scope of its own, then deals
 * with emptied characters and tells the battle what was applied to whom. Before a damage effect it
 * looks ahead in the list to mark the run as part of a series of hits. These marks and the waiting
 * defeats live in the run, which all the effects of one call share.
 */
#include "battle/rules/abilities/effects/Effects.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/AbilityPayload.h"
#include "battle/rules/damage/Damage.h"
#include "data/AddArmorEffect.h"
#include "data/AddChargeEffect.h"
#include "data/AfflictionImmunityEffect.h"
#include "data/BlockChargeEffect.h"
#include "data/BlockHealingEffect.h"
#include "data/ColorResistanceDownEffect.h"
#include "data/ColorResistanceUpEffect.h"
#include "data/ContextualAttackDownEffect.h"
#include "data/ContextualAttackUpEffect.h"
#include "data/DamageEffect.h"
#include "data/DecreaseCounterEffect.h"
#include "data/DestroyGemEffect.h"
#include "data/ExpireEffect.h"
#include "data/FlipAfflictionsEffect.h"
#include "data/ForceAbilityEffect.h"
#include "data/ForceAttackEffect.h"
#include "data/HealEffect.h"
#include "data/ImmunityAgainstCriticalEffect.h"
#include "data/IncreaseCounterEffect.h"
#include "data/InflictEffect.h"
#include "data/LockdownEffect.h"
#include "data/ModifyAfflictionCounterEffect.h"
#include "data/ModifyGemOddEffect.h"
#include "data/RaidBossStunEffect.h"
#include "data/ReflectAfflictionEffect.h"
#include "data/RemoveArmorEffect.h"
#include "data/RemoveChargeEffect.h"
#include "data/RemoveInflictedEffect.h"
#include "data/RepairArmorEffect.h"
#include "data/ReplaceTileEffect.h"
#include "data/ReplaceTileWithTargetColorEffect.h"
#include "data/ResurrectEffect.h"
#include "data/SetCounterEffect.h"
#include "data/SetHealthBasedOnCharacterEffect.h"
#include "data/SpawnCharacterEffect.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/StealthEffect.h"
#include "data/StunEffect.h"
#include "data/TagTargetEffect.h"
#include "data/TauntEffect.h"
#include "data/TransferAfflictionEffect.h"
#include "data/TransformCharacterEffect.h"
#include "data/logging/HvLogger.h"

namespace Havrel::Rules {
namespace {

// Kinds are matched by the address of their WireType, not by name or value, and the first match
// wins. Several kinds share ApplyStatusEffect. A kind that is missing here still compiles, but
// ends up in NotImplemented when it is looked up.
constexpr std::pair<const RecordType*, EffectHandler> Handlers[] = {
    {&IncreaseCounterEffect::WireType, ApplyIncreaseCounterEffect},
    {&SetCounterEffect::WireType, ApplySetCounterEffect},
    {&DecreaseCounterEffect::WireType, ApplyDecreaseCounterEffect},
    {&ExpireEffect::WireType, ApplyExpireEffect},
    {&DamageEffect::WireType, ApplyDamageEffect},
    {&SetHealthBasedOnCharacterEffect::WireType, ApplySetHealthBasedOnCharacterEffect},
    {&HealEffect::WireType, ApplyHealEffect},
    {&AddChargeEffect::WireType, ApplyAddChargeEffect},
    {&RemoveChargeEffect::WireType, ApplyRemoveChargeEffect},
    {&AddArmorEffect::WireType, ApplyAddArmorEffect},
    {&RemoveArmorEffect::WireType, ApplyRemoveArmorEffect},
    {&RepairArmorEffect::WireType, ApplyRepairArmorEffect},
    {&TagTargetEffect::WireType, ApplyTagTargetEffect},
    {&ForceAttackEffect::WireType, ApplyForceAttackEffect},
    {&ForceAbilityEffect::WireType, ApplyForceAbilityEffect},
    {&TransferAfflictionEffect::WireType, ApplyTransferAfflictionEffect},
    {&FlipAfflictionsEffect::WireType, ApplyFlipAfflictionEffect},
    {&ModifyAfflictionCounterEffect::WireType, ApplyModifyAfflictionDurationEffect},
    {&ResurrectEffect::WireType, ApplyResurrectEffect},
    {&SpawnCharacterEffect::WireType, ApplySpawnCharacterEffect},
    {&TransformCharacterEffect::WireType, ApplyTransformCharacterEffect},
    {&InflictEffect::WireType, ApplyInflictEffect},
    {&RemoveInflictedEffect::WireType, ApplyRemoveInflictedEffect},
    {&ImmunityAgainstCriticalEffect::WireType, ApplyImmunityAgainstCriticalEffect},
    {&TauntEffect::WireType, ApplyTauntEffect},
    {&StealthEffect::WireType, ApplyStealthEffect},
    {&DestroyGemEffect::WireType, ApplyDestroyGemEffect},
    {&ReplaceTileEffect::WireType, ApplyReplaceTilesEffect},
    {&ReplaceTileWithTargetColorEffect::WireType, ApplyReplaceTilesWithTargetColorEffect},
    {&ModifyGemOddEffect::WireType, ApplyModifyGemOddsEffect},
    {&ColorResistanceUpEffect::WireType, ApplyStatusEffect},
    {&ColorResistanceDownEffect::WireType, ApplyStatusEffect},
    {&StatUpEffect::WireType, ApplyStatusEffect},
    {&StatDownEffect::WireType, ApplyStatusEffect},
    {&ContextualAttackUpEffect::WireType, ApplyStatusEffect},
    {&ContextualAttackDownEffect::WireType, ApplyStatusEffect},
    {&LockdownEffect::WireType, ApplyStatusEffect},
    {&BlockChargeEffect::WireType, ApplyStatusEffect},
    {&BlockHealingEffect::WireType, ApplyStatusEffect},
    {&AfflictionImmunityEffect::WireType, ApplyStatusEffect},
    {&ReflectAfflictionEffect::WireType, ApplyStatusEffect},
    {&StunEffect::WireType, ApplyStatusEffect},
    {&RaidBossStunEffect::WireType, ApplyStatusEffect},
};

// Logs and returns no targets, so that one unknown effect doesn't stop those after it.
EffectTargets NotImplemented(AbilityPayload&, const CompiledEffect& effect) {
    const AbilityEffect& record = *effect.Record;
    HvLogger::LogError(fmt::format("Ability effect '{}' is not implemented", ShortTypeName(typeid(record))));
    return {};
}

/// Damage effects form a series of hits for as long as each takes over the targets of the one before.
bool IsSeriesContinued(const AbilityPayload& run, std::span<const CompiledEffect> later) {
    // Looks only at the next damage effect that the level allows and skips whatever lies between.
    // With damage, heal, damage, the first hit goes on into a series if the last one uses the
    // previous targets.
    const auto next = std::ranges::find_if(
        later, [&](const CompiledEffect& effect) { return effect.IsDamage && run.HasLevelFor(effect); });
    return next != later.end() && next->As<DamageEffect>().UsePreviousEffectsTargets;
}

}  // namespace

// The result is never null, so a caller can store and call it without a check.
EffectHandler FindEffectHandler(const RecordType& kind) {
    for (const auto& [type, handler] : Handlers) {
        if (type == &kind) return handler;
    }
    return NotImplemented;
}

void ApplyEffects(AbilityPayload& run, std::span<const CompiledEffect> effects) {
    bool isInSeries = false;
    // The end of the battle is tested before each effect, so an effect that ends it still gets its
    // defeats and its fact, but nothing after it runs.
    for (std::size_t index = 0; index < effects.size() && !run.Battle.HasEnded(); ++index) {
        const CompiledEffect& effect = effects[index];
        // Skipping leaves the series as it is, in agreement with IsSeriesContinued, which passes
        // over the same effects.
        if (!run.HasLevelFor(effect)) continue;
        if (effect.IsDamage) {
            // For three linked hits goesOn is true, true, false. All three are then multi attacks
            // and only the third is the final hit. A lone hit is neither. Effects that deal no
            // damage leave both marks as the last hit set them.
            const bool goesOn = IsSeriesContinued(run, effects.subspan(index + 1));
            run.IsMultiAttack = isInSeries || goesOn;
            run.IsFinalHit = isInSeries && !goesOn;
            isInSeries = goesOn;
        }

        // Lives until the end of the loop body, so the defeats and the EffectApplied fact below
        // still fall within this effect's scope.
        const auto scope = run.Battle.Open(Scopes::Effect{*effect.Record});
        const EffectTargets targets = effect.Apply(run, effect);
        // Defeats wait until the last hit of a series, since the later hits take over the targets
        // of the earlier ones. Other effects between two linked hits don't settle them either,
        // because isInSeries is still true there.
        if (!isInSeries) DefeatEmptied(run.Battle, run.WaitingDefeats);
        run.Battle.Tell(Facts::EffectApplied{*run.Cast, *effect.Record, targets.Characters, targets.Tiles,
                                             targets.IsReflected});
    }
}

}  // namespace Havrel::Rules
