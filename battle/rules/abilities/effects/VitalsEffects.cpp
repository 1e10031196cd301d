/*
 * Carries out the effects that change health, charge and armour. A handler evaluates its targets,
 * works out an amount for each one, changes the vital, tells the battle a fact and then raises a
 * trigger with the signed change. The charge handlers also note whether a synergy could be
 * affected and refresh the portraits once after the loop. Setting health from a reference
 * character is the exception: it tells facts but raises no trigger.
 */
#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/damage/BattleMath.h"
#include "battle/rules/turns/Synergies.h"
#include "data/BlockHealingEffect.h"
#include "data/SetHealthBasedOnCharacterEffect.h"
#include "models/battle/BattleReport.h"

namespace Havrel::Rules {
namespace {

using BattleMath::ToAmount;

// The amount is positive for a gain and negative for a loss. The caster may be null, as the check
// in ApplyHealEffect shows.
void RaiseChange(AbilityPayload& run, TriggerType trigger, Character& target, double amount) {
    run.Battle.Abilities.Raise({trigger}, VitalsChangedTriggerPayload{{run.Caster, &target}, amount});
}

void ChangeCharge(AbilityPayload& run, Character& target, double amount) {
    run.Battle.Tell(Facts::ChargeChanged{target});
    RaiseChange(run, TriggerType::ChargeChanged, target, amount);
}

void ChangeArmor(AbilityPayload& run, Character& target, bool isGain, double amount) {
    run.Battle.Tell(Facts::ArmorChanged{target, isGain});
    RaiseChange(run, TriggerType::ArmorChanged, target, amount);
}

bool IsReadyHero(const Character& character) {
    return character.IsOnPlayerTeam() && character.CanUseAbility();
}

}  // namespace

EffectTargets ApplyHealEffect(AbilityPayload& run, const CompiledEffect& effect) {
    BattleState& battle = run.Battle;
    Characters targets = EvaluateCharacterTargets(run, effect);
    // The caster's part is worked out once. Each target gets its own copy of it below, so the
    // values of one target don't leak into the formula of the next.
    const ParameterList ofCaster = run.ValuesWithCaster(run.Caster);
    double sum = 0;
    for (Character* const target : targets) {
        if (IsDead(target)) continue;
        // A blocked target is still reported, with 0 healed, but it adds nothing to the sum and
        // raises no trigger.
        if (Has<BlockHealingEffect>(target)) {
            battle.Tell(Facts::Healed{*target, 0});
            continue;
        }

        ParameterList values{FormulaValues(ofCaster)};
        run.SetTargetValues(values, *target);
        const int amount = ToAmount(run.EvaluateFormula(effect, values));
        // The sum takes the full amount, while the fact, the report and the trigger take what Gain
        // returned. If the formula yields 50 and Gain returns 20, the sum grows by 50 and the
        // others get 20.
        sum += amount;
        const int gained = target->Health().Gain(amount);
        battle.Tell(Facts::Healed{*target, gained});
        if (run.Caster) AddHealthGained(battle.Report(), run.Caster->Uid(), run.Cast->AbilityType(), gained);
        if (gained > 0) RaiseChange(run, TriggerType::HealthChanged, *target, gained);
    }
    // The count includes the dead and blocked targets that the loop passed over.
    run.AddTotals(AbilityParameters::Heal, sum, targets.size());
    return {std::move(targets)};
}

EffectTargets ApplySetHealthBasedOnCharacterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const Characters references = EvaluateSources(run, effect);
    if (references.empty()) return {};
    Characters targets = EvaluateFinalTargets(
        run, effect, effect.As<SetHealthBasedOnCharacterEffect>().FinalTargetGraph, false);
    RememberFinalTargets(run, targets);
    if (targets.empty()) return {};

    // Every reference is applied to every target, so the last one decides: references worth 300
    // and 500 leave each target at 500. Each pair of reference and target tells a fact of its own.
    for (Character* const reference : references) {
        const int value = ToAmount(run.EvaluateFormulaFor(effect, *reference));
        for (Character* const target : targets) {
            target->Health().SetMax(value);
            target->Health().Set(value);
            run.Battle.Tell(Facts::HealthSet{*target});
        }
    }
    return {std::move(targets)};
}

EffectTargets ApplyAddChargeEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    bool concernsSynergies = false;
    for (Character* const target : targets) {
        const double gained = target->TryGainSpecial(run.EvaluateFormulaFor(effect, *target));
        if (gained <= 0) continue;
        ChangeCharge(run, *target, gained);
        // Asked after the gain, so that a hero whom this very charge made ready is counted.
        concernsSynergies |= IsReadyHero(*target) && target->HasGroupBonus();
    }
    if (concernsSynergies) UpdatePortraits(run.Battle, false);
    return {std::move(targets)};
}

EffectTargets ApplyRemoveChargeEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    bool concernsSynergies = false;
    for (Character* const target : targets) {
        if (!run.CanApplyEffectOnTarget(*target, effect.Tags)) continue;
        const double amount = run.EvaluateFormulaFor(effect, *target);
        // Asked before the removal, because afterwards a hero who was ready may no longer be so,
        // and the portraits would keep showing the old state.
        concernsSynergies |= IsReadyHero(*target) && target->IsInSynergyGroup() && amount > 0;
        ChangeCharge(run, *target, -target->Special().Remove(amount));
    }
    if (concernsSynergies) UpdatePortraits(run.Battle, false);
    return {std::move(targets)};
}

/// New armour takes the place of the old, even of better.
EffectTargets ApplyAddArmorEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        const double before = target->Armor().Current();
        const int value = ToAmount(run.EvaluateFormulaFor(effect, *target));
        target->Armor().SetMax(value);
        target->Armor().Fill();
        // The change is the difference from the old armour and can be negative even though it is
        // told as a gain: 50 in place of 80 gives -30.
        ChangeArmor(run, *target, true, value - before);
    }
    return {std::move(targets)};
}

EffectTargets ApplyRemoveArmorEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        if (!run.CanApplyEffectOnTarget(*target, effect.Tags)) continue;
        // Has to be read before the maximum drops to 0, since the loss is reported from it: 40
        // armour gives -40.
        const int before = target->Armor().Current();
        target->Armor().SetMax(0);
        ChangeArmor(run, *target, false, -before);
    }
    return {std::move(targets)};
}

EffectTargets ApplyRepairArmorEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        // Repair only tops up armour that is still there. A target without any gets nothing, not
        // even a fact.
        if (target->Armor().IsEmpty()) continue;
        const int gained = target->Armor().Gain(ToAmount(run.EvaluateFormulaFor(effect, *target)));
        if (gained > 0) ChangeArmor(run, *target, true, gained);
    }
    return {std::move(targets)};
}

}  // namespace Havrel::Rules
