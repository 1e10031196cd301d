/*
 * Puts status effects on characters and takes them off again, together with the casts behind them.
 * A new effect goes from ApplyStatusEffectDirect through RegisterEffectOnCharacter into the
 * bearer's model, and buff or debuff triggers follow after that. Removal mostly goes by cast, so
 * effects with the same owner leave together. An owner that is a sub-cast ends with its effect,
 * except where UnregisterEffectOnTarget is called on its own.
 */
#include "battle/rules/abilities/StatusEffects.h"

#include <algorithm>
#include <array>

#include "battle/rules/BattleState.h"
#include "data/abilities/AbilityEffects.h"
#include "data/constants/AbilityTags.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel::Rules {

using AbilityTags::NegativeHash, AbilityTags::PositiveHash;

// Target and equipment share one StatusEffect object, so a change in its state shows on both.
// Triggers are raised once per bearer: a buff that counts on equipment, too, raises CharacterBuff
// twice.
void ApplyStatusEffectDirect(BattleState& battle, const CompiledEffect& effect, const CastPtr& owner,
                             Character* caster, Character& target) {
    const auto status = std::make_shared<StatusEffect>(owner, effect.Record, effect.BearerFormula,
                                                       effect.Ability ? effect.Ability->Record : nullptr);
    // Registration comes first, so that abilities reacting to the trigger find the effect in
    // place.
    const auto layOn = [&](Character& bearer) {
        RegisterEffectOnCharacter(battle, bearer, status);
        if (status->IsAffliction()) battle.Tell(Facts::StatusAdded{bearer, status});

        const TriggerPayload payload = BuffDebuffTriggerPayload{
            {caster, &bearer}, effect.Record.get(), status->InflictedAbility().get()};
        if (std::ranges::count(effect.Tags, PositiveHash) > 0)
            battle.Abilities.Raise({TriggerType::CharacterBuff}, payload);
        if (std::ranges::count(effect.Tags, NegativeHash) > 0)
            battle.Abilities.Raise({TriggerType::CharacterDebuff}, payload);
    };

    layOn(target);
    Character* const equipment = EquipmentOf(target);
    if (equipment && IsApplyOnEquipment(*effect.Record)) layOn(*equipment);
}

void RegisterEffectOnCharacter(BattleState& battle, Character& character,
                               const std::shared_ptr<StatusEffect>& effect) {
    StatusEffectsModel& effects = character.StatusEffectsModel();
    if (effect->Owner()->IsSubCast()) {
        if (const auto older = effects.GetStatusEffectWitSameAbility(*effect->Owner()))
            UnregisterEffect(battle, character, *older);
    }
    effects.RegisterEffect(effect);

    const bool isPlayerTurn = battle.Model.IsFramePlayerTurn();
    // A player's character in the player's turn gives true == true, an enemy in the enemy's turn
    // false == false: both are own turns. There a debuff is delayed, in the other side's turn a
    // buff.
    const bool isOwnTurn = character.IsOnPlayerTeam() == isPlayerTurn;
    if (effect->HasTag(isOwnTurn ? NegativeHash : PositiveHash))
        battle.Abilities.DelayTicking(effect, isPlayerTurn);
}

void UnregisterEffect(BattleState& battle, Character& target, const StatusEffect& effect) {
    // This pointer keeps the cast alive, since taking its effects off may release the last other
    // hold on it.
    const std::shared_ptr<CastAbility> owner = effect.Owner();
    UnregisterEffectOnTarget(battle, target, *owner);
    if (owner->IsSubCast()) battle.Abilities.Remove(*owner);
}

void UnregisterEffectOnTarget(BattleState& battle, Character& target, const CastAbility& cast) {
    for (Character* const bearer : std::array<Character*, 2>{&target, EquipmentOf(target)}) {
        if (!bearer) continue;
        for (const auto& effect : bearer->StatusEffectsModel().UnregisterEffects(cast))
            battle.Tell(Facts::StatusRemoved{*bearer, effect});
    }
}

void UnregisterAllEffectOnTarget(BattleState& battle, Character& target) {
    // Copied before Clear empties the list, as casts and facts still have to be dealt with one by
    // one.
    const auto effects =
        ListPool<StatusEffectsModel::Effect>::GetCopy(target.StatusEffectsModel().AllEffects());
    target.StatusEffectsModel().Clear();
    for (const auto& effect : effects) {
        // Equipment only shares what lies on its owner.
        const CastAbility& owner = *effect->Owner();
        if (owner.IsSubCast() && owner.Target() == &target) battle.Abilities.Remove(owner);
        battle.Tell(Facts::StatusRemoved{target, effect});
    }
}

void RemovePassiveEffects(BattleState& battle, const Character& caster) {
    // Stays open to the end of the function, so that the removals from both teams fall into one
    // step.
    const auto scope = battle.Open(Scopes::Step::Together);
    for (const bool ofPlayer : {false, true}) {
        for (Character* const member : battle.Model.GetTeam(ofPlayer).Active()) {
            for (const auto& effect : member->StatusEffectsModel().RemovePassiveEffects(caster)) {
                if (effect->IsAffliction() && effect->Owner()->IsSubCast())
                    battle.Abilities.Remove(*effect->Owner());
                battle.Tell(Facts::StatusRemoved{*member, effect});
            }
        }
    }
}

}  // namespace Havrel::Rules
