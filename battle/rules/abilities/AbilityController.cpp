/*
 * Takes abilities from cast to expiry. Cast puts a cast in force in the model, runs its own
 * trigger and then tells the others; later triggers pass a mask of what is listened for, then a
 * snapshot of the listening casts, and end in Run, which builds a payload and executes the
 * effects. Effects can raise triggers in their turn, so Run and Dispatch nest and share the
 * counters that bound the nesting. Held triggers wait for RunHeldTriggers, and delayed status
 * effects for AllowTickingInTurn.
 */
#include "battle/rules/abilities/AbilityController.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/AbilityPayload.h"
#include "battle/rules/abilities/CastParameters.h"
#include "battle/rules/abilities/Conditions.h"
#include "battle/rules/abilities/StatusEffects.h"
#include "data/logging/HvLogger.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

/// Far more than the longest move holds.
constexpr std::size_t MaxHeldTriggers = 100'000;

bool CanBeCast(const AbilityCastInfo& info) noexcept { return info.Ability && info.AbilityLevel >= 1; }

bool HasAny(const ResolvedTargets& targets) noexcept {
    return !std::holds_alternative<std::monostate>(targets);
}

Scopes::Cast ScopeOf(const AbilityCastInfo& info, AbilityOrigin origin) {
    return {*info.Ability->Record, info.Caster, info.AbilityType, origin, info.AnimationTrigger};
}

// The downcast needs no check, since Cast is what fills the model and it makes nothing but
// ActiveCast.
const CompiledAbility& AbilityOf(const std::shared_ptr<CastAbility>& cast) noexcept {
    return static_cast<const ActiveCast&>(*cast).Ability;
}

/// At once, since a battle may run where no main thread takes anything over.
void ReportFailure(const CastAbility& cast) {
    HvLogger::LogException(fmt::format("The ability {} failed: {}", OrEmpty(cast.AbilityData()->Uid),
                                       MessageOf(std::current_exception())),
                           std::current_exception());
}

}  // namespace

// True means that the cast was made, not that its effects worked: Cast and Run catch an Exception
// and report it.
bool AbilityController::CastAbility(AbilityCastInfo info) {
    if (!CanBeCast(info)) return false;
    if (!info.Target) info.Target = info.Caster;

    const auto scope = _battle.Open(ScopeOf(info, AbilityOrigin::Direct));
    // The charge goes before the cast is made, so formulas that read the caster's charge see it
    // emptied, and the new cast, not yet in force, doesn't hear the ChargeChanged of its own cost.
    if (info.AbilityType == AbilityType::PowerMove || info.AbilityType == AbilityType::RaidBossPowerMove)
        SpendCharge(*info.Caster);
    const CastPtr cast = Cast(info, AbilityOrigin::Direct);
    // RunTrigger tells no PassiveTriggered, unlike Dispatch, so a passive that reached something
    // with its first trigger is told of here.
    if (info.Target && info.Ability->Record->IsPassive && HasAny(cast->FinalOnCastTriggerTargets)) {
        _battle.Tell(Facts::PassiveTriggered{*info.Target, *info.Ability->Record,
                                             info.AbilityType == AbilityType::Synergy});
    }
    return true;
}

// The amount is a change, hence the minus: emptying a charge of 80 raises ChargeChanged with -80.
void AbilityController::SpendCharge(Character& caster) {
    const double spent = caster.Special().Empty();
    caster.IsTryingToCast = false;
    _battle.Tell(Facts::ChargeSpent{caster});
    Raise({TriggerType::ChargeChanged}, VitalsChangedTriggerPayload{{&caster, &caster}, -spent});
}

// Level and ability type come from the parent run, so a caster's run at level 4 inflicts at level
// 4. The parent also goes on to the setup of the parameters.
CastPtr AbilityController::InflictAbility(const CompiledAbility* ability, Character* caster,
                                          Character& target, const AbilityPayload& parent) {
    const AbilityCastInfo info{ability, caster, parent.LevelOfSubCasts(), parent.Cast->AbilityType(),
                               &target};
    if (!CanBeCast(info)) return nullptr;
    const auto scope = _battle.Open(ScopeOf(info, AbilityOrigin::Inflict));
    return Cast(info, AbilityOrigin::Inflict, &parent);
}

// The list is also empty when the cast was last aimed at something other than characters.
Characters AbilityController::ForceCastAbility(const AbilityCastInfo& info) {
    if (!CanBeCast(info)) return {};
    const auto scope = _battle.Open(ScopeOf(info, AbilityOrigin::ForceAbility));
    const CastPtr cast = Cast(info, AbilityOrigin::ForceAbility);
    const auto* const targets = std::get_if<Characters>(&cast->FinalOnCastTriggerTargets);
    return targets ? *targets : Characters();
}

CastPtr AbilityController::Cast(const AbilityCastInfo& info, AbilityOrigin origin,
                                const AbilityPayload* parent) {
    const auto cast = std::make_shared<ActiveCast>(info, origin);
    try {
        // A failure here is reported but doesn't stop the cast, which goes on with the parameters
        // set so far.
        PopulateCastAbilityParameters(_battle, *cast, parent);
    } catch (const Exception&) {
        ReportFailure(*cast);
    }
    // In force, and counted in the mask, before its own trigger runs: otherwise what its effects
    // raise would pass it by.
    _model.ActiveAbilities.push_back(cast);
    _heard |= info.Ability->Triggers;

    const TriggerPayload payload = CastTriggerPayload{cast.get()};
    cast->FinalOnCastTriggerTargets = RunTrigger(cast, info.Trigger, payload);
    _triggered.ForgetPowerMove(info.Caster, *info.Ability->Record);
    if (!cast->IsSubCast()) Raise({TriggerType::AbilityCast}, payload);
    // Such an ability is out of force before the caller gets it back; the shared pointer keeps it
    // alive, so its targets can still be read.
    if (info.Ability->Record->AutoExpires) Expire(cast);
    return cast;
}

// OnExpire runs while the cast is still in force. AbilityExpired comes after the removal, so the
// other casts hear it and this one doesn't.
void AbilityController::Expire(const CastPtr& cast) {
    if (Character* const target = cast->Target()) UnregisterEffectOnTarget(_battle, *target, *cast);
    if (_battle.GemOdds.Unregister(*cast)) _battle.Tell(Facts::GemOddsChanged{false});

    const TriggerPayload payload = CastTriggerPayload{cast.get(), true};
    RunTrigger(cast, TriggerType::OnExpire, payload);
    Remove(*cast);
    Raise({TriggerType::AbilityExpired}, payload);
}

void AbilityController::Remove(const Havrel::CastAbility& cast) {
    std::erase_if(_model.ActiveAbilities, [&](const auto& each) { return each.get() == &cast; });
    // Several casts may share a bit, so the mask can't just drop those of the removed cast; it is
    // gathered anew from the casts that remain.
    _heard.reset();
    for (const auto& each : _model.ActiveAbilities)
        _heard |= AbilityOf(each).Triggers;
}

void AbilityController::Raise(std::initializer_list<TriggerType> triggers, const TriggerPayload& payload,
                              TriggerUsageContext context) {
    for (const TriggerType trigger : triggers) {
        if (context == TriggerUsageContext::HoldUntilCascadesFinished) {
            // Held without asking whether it is heard, since a listener may come into force before
            // it runs; RunHeldTriggers asks then.
            _held.push_back({trigger, payload});
        } else if (IsHeard(trigger)) {
            Dispatch(trigger, payload);
        }
    }
}

void AbilityController::RaiseForCastsOf(const Character& caster, TriggerType trigger,
                                        const TriggerPayload& payload) {
    if (IsHeard(trigger)) Dispatch(trigger, payload, &caster);
}

ListPool<CastPtr>::List AbilityController::CastsThatHear(TriggerType trigger,
                                                         const Character* ofCaster) const {
    // Runs may cast or remove abilities, which changes ActiveAbilities, so callers walk this list
    // of shared pointers instead.
    auto casts = ListPool<CastPtr>::Get();
    for (const auto& cast : _model.ActiveAbilities) {
        if (AbilityOf(cast).GroupFor(trigger) && (!ofCaster || cast->Caster() == ofCaster))
            casts.push_back(std::static_pointer_cast<ActiveCast>(cast));
    }
    return casts;
}

void AbilityController::Dispatch(TriggerType trigger, const TriggerPayload& payload,
                                 const Character* ofCaster) {
    const auto scope = _battle.Open(Scopes::Trigger{trigger});
    // Between two casts of the loop the depth can be 0. This count keeps _isTooDeep set until the
    // outermost dispatch ends, so the casts still to come are refused as well.
    ++_dispatches;
    for (const CastPtr& cast : CastsThatHear(trigger, ofCaster)) {
        const AbilityData& ability = *cast->AbilityData();
        if (HasAny(Run(cast, trigger, payload)) && ability.IsPassive && cast->Caster())
            _battle.Tell(Facts::PassiveTriggered{*cast->Caster(), ability, false});
    }
    if (--_dispatches == 0 && _depth == 0) _isTooDeep = false;
}

// Goes past the mask and the list of casts in force, so it also works for a cast that is just
// expiring.
ResolvedTargets AbilityController::RunTrigger(const CastPtr& cast, TriggerType trigger,
                                              const TriggerPayload& payload) {
    if (!cast->Ability.GroupFor(trigger)) return {};
    const auto scope = _battle.Open(Scopes::Trigger{trigger});
    return Run(cast, trigger, payload);
}

// The cast must have a group for the trigger, which is dereferenced unchecked; CastsThatHear and
// RunTrigger see to that.
ResolvedTargets AbilityController::Run(const CastPtr& cast, TriggerType trigger,
                                       const TriggerPayload& payload) {
    const CompiledGroup& group = *cast->Ability.GroupFor(trigger);
    const Character* const caster = cast->Caster();
    if (caster && (IsDead(caster) || caster->IsDying) && !cast->AbilityData()->CanCastWhileDefeated)
        return {};
    if (_isTooDeep || _triggered.IsAlreadyTriggered(payload, *cast, group)) return {};

    // To refuse only the deepest would leave each level above it to try again.
    if (_depth == MaxTriggerDepth) {
        // With 64 runs open, the next one is refused and sets the flag. From then on every run is
        // refused until the outermost run or dispatch has unwound.
        _isTooDeep = true;
        HvLogger::LogError(fmt::format("Triggers nest too deeply, at {} of the ability {}", ToString(trigger),
                                       OrEmpty(cast->AbilityData()->Uid)));
        return {};
    }

    // Stays empty when an Exception cuts the run short, so to callers a failed run has reached
    // nobody.
    ResolvedTargets targets;
    ++_depth;
    try {
        AbilityPayload run(_battle, cast, payload);
        _battle.Tell(Facts::AbilityTriggered{*cast, run.AbilityLevel, trigger, payload});
        ResolveAndExecute(run, group);
        targets = std::move(run.LastResolvedTargets);
    } catch (const Exception&) {
        // What is wrong with one ability doesn't end the battle.
        ReportFailure(*cast);
    }
    if (--_depth == 0 && _dispatches == 0) _isTooDeep = false;
    // Registered once the run is over, after a failed one too.
    _triggered.Register(payload, *cast, group);
    return targets;
}

void AbilityController::TickTurn(bool ofPlayer, bool isStart) {
    if (!IsHeard(TriggerType::TurnTick)) return;
    const auto scope = _battle.Open(Scopes::Trigger{TriggerType::TurnTick});
    const auto tick = [&](const CastPtr& cast, const Character* character, TurnTick kind) {
        if (character && character->IsOnPlayerTeam() == ofPlayer)
            RunTrigger(cast, TriggerType::TurnTick, TurnTickTriggerPayload{kind});
    };
    // A cast can run twice here: one whose caster and target are both on the side at hand gets
    // CasterTurnStart and then TargetTurnStart.
    for (const CastPtr& cast : CastsThatHear(TriggerType::TurnTick)) {
        tick(cast, cast->Caster(), isStart ? TurnTick::CasterTurnStart : TurnTick::CasterTurnEnd);
        tick(cast, cast->Target(), isStart ? TurnTick::TargetTurnStart : TurnTick::TargetTurnEnd);
    }
}

void AbilityController::RunHeldTriggers() {
    // Counted by index, with the size read anew each time, because a dispatch may append to the
    // list.
    for (std::size_t next = 0; next < _held.size(); ++next) {
        if (next == MaxHeldTriggers) {
            HvLogger::LogError("Triggers that wait for the board to rest keep raising each other");
            break;
        }
        if (!IsHeard(_held[next].Trigger)) continue;
        // Moved out first, since an append during the dispatch can reallocate the list and leave a
        // reference into it dangling.
        const HeldTriggerPayload held = std::move(_held[next]);
        Dispatch(held.Trigger, held.Payload);
    }
    // Handled entries stay until here, so the index counts all that ran since the start; after a
    // break this also drops the rest.
    _held.clear();
    _triggered.ForgetTiles();
}

void AbilityController::DelayTicking(std::shared_ptr<StatusEffect> effect, bool untilPlayerTurn) {
    effect->CanTickDuration = false;
    _delayedEffects.emplace_back(std::move(effect), untilPlayerTurn);
}

void AbilityController::AllowTickingInTurn(bool isPlayerTurn) {
    // The predicate releases the effect as well as choosing it. An effect held until the player's
    // turn stays untouched when the enemy's turn comes.
    std::erase_if(_delayedEffects, [&](const auto& delayed) {
        const auto& [effect, untilPlayerTurn] = delayed;
        if (untilPlayerTurn == isPlayerTurn) effect->CanTickDuration = true;
        return untilPlayerTurn == isPlayerTurn;
    });
}

}  // namespace Havrel::Rules
