/*
 * Changes the named counters that casts carry, either the running cast's own or those of the casts
 * that own afflictions on the targets. Both ways meet in ChangeCounter, which stores the new value
 * and then runs the CounterChanged trigger for the cast that holds the counter. The running cast's
 * own changes are also mirrored in the run's parameters. Expiry touches no counter here and only
 * hands the running cast on.
 */
#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/damage/BattleMath.h"
#include "data/CounterEffect.h"
#include "data/ModifyAfflictionCounterEffect.h"

namespace Havrel::Rules {
namespace {

using enum ModificationDirectionType;

/// Only setting makes a counter that the cast doesn't have.
void ChangeCounter(BattleState& battle, const CastPtr& cast, std::string_view id,
                   ModificationDirectionType direction, std::int64_t amount) {
    const std::optional<int> present = cast->TryGetCounter(id);
    if (!present && direction != Set) return;

    const int before = present.value_or(0);
    // With a 64-bit amount the arithmetic is done in 64 bits, so 2147483647 + 1 is still exact
    // when Saturate gets it.
    const int after = BattleMath::Saturate(direction == Set        ? amount
                                           : direction == Increase ? before + amount
                                                                   : before - amount);
    cast->SetCounter(id, after);
    // Runs after the value is stored, so whatever reacts to the trigger finds the new value on the
    // cast.
    battle.Abilities.RunTrigger(cast, TriggerType::CounterChanged, CounterTriggerPayload{id, after, before});
}

EffectTargets ApplyCounterEffect(AbilityPayload& run, const CompiledEffect& effect,
                                 ModificationDirectionType direction) {
    const double amount = BattleMath::ToAmount(run.EvaluateFormula(effect));
    ChangeCounter(run.Battle, run.Cast, effect.As<CounterEffect>().Counter, direction,
                  static_cast<std::int64_t>(amount));
    // Setting replaces the parameter, while the other directions add a signed amount to it: an
    // increase by 3 and then a decrease by 1 add 2 in total.
    if (direction == Set) {
        run.Parameters.Set(*effect.CounterName, amount);
    } else {
        run.Parameters.IncrementOrAdd(*effect.CounterName, direction == Increase ? amount : -amount);
    }
    return {};
}

}  // namespace

EffectTargets ApplyIncreaseCounterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    return ApplyCounterEffect(run, effect, Increase);
}

EffectTargets ApplySetCounterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    return ApplyCounterEffect(run, effect, Set);
}

EffectTargets ApplyDecreaseCounterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    // The counter stands still while the cast's target bears a status with the same tags whose
    // duration can't tick. Without a target or such a status the decrease goes ahead.
    if (const Character* const bearer = run.Cast->Target()) {
        const auto status =
            bearer->StatusEffectsModel().GetStatusEffectWitSameAbilityTags(run.Cast->AbilityData()->Tags);
        if (status && !status->CanTickDuration) return {};
    }
    return ApplyCounterEffect(run, effect, Decrease);
}

EffectTargets ApplyModifyAfflictionDurationEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const auto& record = effect.As<ModifyAfflictionCounterEffect>();
    std::span<const std::int32_t> tags = record.TagFilters;
    if (record.UseStatusEffectFromTriggerInfo) {
        const auto* const status = std::get_if<BuffDebuffTriggerPayload>(&run.Trigger);
        if (!status || !status->InflictedAbility) return {};
        tags = status->InflictedAbility->Tags;
    }
    if (tags.empty()) return {};

    Characters targets = EvaluateCharacterTargets(run, effect);
    for (const Character* const target : targets) {
        for (const auto& affliction : target->StatusEffectsModel().TryGetAfflictionEffectsWithAllTags(tags)) {
            const CastPtr owner = OwnerOf(*affliction);
            // A copy, because ChangeCounter writes to the owner's counters and runs triggers while
            // the loop is still going.
            const OrderedDictionary<std::string, int> counters = owner->Counters();
            for (const auto& [id, value] : counters)
                ChangeCounter(run.Battle, owner, id, record.ModificationType, record.ValueOffset);
        }
    }
    return {std::move(targets)};
}

EffectTargets ApplyExpireEffect(AbilityPayload& run, const CompiledEffect&) {
    run.Battle.Abilities.Expire(run.Cast);
    return {};
}

}  // namespace Havrel::Rules
