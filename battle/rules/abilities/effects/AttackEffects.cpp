/*
 * Applies the ability effects that deal damage directly, make characters perform basic attacks, or
 * make them cast abilities. The first two prepare one DamageInfo per hit, gather the hits in
 * DamageInfos and pass that list to CommonDamage together with the run's WaitingDefeats. Forced
 * casts compute no damage here; they build an AbilityCastInfo and hand it to the battle's
 * Abilities. The Apply functions return the characters they aimed at or, for casts without aims of
 * their own, those that the casts reached.
 */
#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/CastParameters.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/damage/Attacks.h"
#include "battle/rules/damage/BattleMath.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/damage/Formulas.h"
#include "battle/rules/turns/PowerMoves.h"
#include "data/DamageEffect.h"
#include "data/ForceAbilityEffect.h"
#include "data/ForceAttackEffect.h"
#include "data/database/DataExtensionMethods.h"
#include "data/formulas/FormulasParameters.h"

namespace Havrel::Rules {
namespace {

/// The first hero who lives throws a battle item.
Character* AttackerOf(const AbilityPayload& run) {
    // The result is null when there is neither a caster nor a living hero. BeginAttack then gives
    // the hit no color, and ComputeDamage uses an Attack of 1.
    if (run.Caster) return run.Caster;
    const auto& heroes = run.Battle.Model.PlayerTeam.Active();
    const auto first = std::ranges::find_if(heroes, IsAlive);
    return first == heroes.end() ? nullptr : *first;
}

DamageInfo BeginAttack(const AbilityPayload& run, const DamageEffect& effect, Character* attacker,
                       Character& target) {
    DamageInfo info =
        DamageInfo::Simple(attacker, target, attacker ? attacker->Color() : ColorType::NoColor, 0);
    // Weak is the starting value; ComputeDamage replaces it with Normal when the ability has no
    // caster.
    info.MultiplierAttackType = MultiplierType::Weak;
    info.AbilityType = run.Cast->AbilityType();
    info.SourceAbilityData = run.Cast->AbilityData().get();
    info.IsAbility = true;
    info.IgnoresArmor = effect.IgnoreArmor;
    info.IsPartOfAMultiAttack = run.IsMultiAttack;
    info.IsLastOfMultiAttack = run.IsFinalHit;
    info.IsPartOfSynergy = run.Cast->IsPartOfSynergy();
    info.IsFromInfliction = run.Cast->AbilityOrigin() == AbilityOrigin::Inflict;
    return info;
}

/// Of an attack that has neither missed nor been dodged.
void ComputeDamage(AbilityPayload& run, const CompiledEffect& effect, ParameterList& values,
                   DamageInfo& info) {
    namespace Names = FormulasParameters;
    BattleState& battle = run.Battle;
    const auto& record = effect.As<DamageEffect>();
    const Character& target = *info.Target;

    values.Set(Names::ColorDamageMultiplier,
               Formulas::GetColorDamageMultiplier(battle, info, battle.Config.PowerMoveStrongHitMultiplier,
                                                  battle.Config.PowerMoveWeakHitMultiplier));
    // The color multiplier is already stored in the values, so this changes the label on the hit
    // and not its damage. Placed before that call, it would come ahead of a step that also
    // receives the info.
    if (!run.Caster) info.MultiplierAttackType = MultiplierType::Normal;
    values.Set(Names::Attack, info.Attacker ? battle.Attack(*info.Attacker, info.ColorAttackType) : 1);
    values.Set(Names::OpponentDefense, battle.Stat(target, CharacterStatType::Defense));
    values.Set(Names::DamageModifier, 1);
    // Without a power for this ability and level, AbilityPower is not set here, and the formula
    // works with what the values already hold.
    if (const auto power = GetAbilityPower(battle, run.Cast->Ability, run.AbilityLevel))
        values.Set(Names::AbilityPower, *power);
    // A factor of 1 and, below, a blocked share of 0 are neutral. They take the place of the
    // checks when the record rules out critical hits or blocking.
    values.Set(Names::Critical, record.CanBeCritical ? Formulas::CheckCriticalFactor(battle, info) : 1);
    values.Set(Names::BlockAmountPercentage,
               record.CanBeBlocked ? Formulas::CheckBlockedShare(battle, info) : 0);
    // Evaluated last, because the formula reads the values set above.
    info.Damage = BattleMath::ToAmount(run.EvaluateFormula(effect, values));
}

void ChargeForBeingAttacked(BattleState& battle, Character* attacker, Character& target) {
    const float multiplier = target.IsOnPlayerTeam() ? battle.Config.PlayerSpecialWhenAttacked
                                                     : battle.Config.EnemySpecialWhenAttacked;
    RaiseChargeGained(battle, attacker, target, Formulas::GainCharge(battle, target, multiplier));
}

/// One hit of a forced attack. Factors count in whole numbers, so that 0.5 is nothing.
void ForceHit(AbilityPayload& run, const CompiledEffect& effect, Character& attacker, Character& target,
              bool isLast, DamageInfos& infos) {
    // The formula is evaluated anew for each hit, since the target is picked per hit and can
    // change the result.
    const int factor = BattleMath::ToAmount(run.EvaluateFormulaFor(effect, target));
    DamageInfo info = DamageInfo::Simple(&attacker, target, attacker.Color(), 1,
                                         effect.As<ForceAttackEffect>().DelayOverride);
    info.IsFromForceAttack = info.IsPartOfAMultiAttack = true;
    info.IsLastOfMultiAttack = isLast;

    // The two sides take different paths. For a hero, GetPlayerTileDamage receives the factor as
    // its multiplier and fills the list itself. For an enemy, the damage is first computed into
    // info, then multiplied and added here.
    if (attacker.IsOnPlayerTeam()) {
        GetPlayerTileDamage(run.Battle, info, std::array{&attacker}, static_cast<float>(factor), infos);
        ChargeForBeingAttacked(run.Battle, run.Caster, target);
    } else {
        GetEnemyDamage(run.Battle, info);
        // The product is formed in 64 bits because it can leave the range of int. Damage of
        // 2,000,000 times a factor of 2,000 gives 4,000,000,000, above the 2,147,483,647 that an
        // int holds.
        info.Damage = BattleMath::Saturate(std::int64_t{info.Damage} * factor);
        infos.Add(std::move(info));
    }
}

void ForceAttacks(AbilityPayload& run, const CompiledEffect& effect, const Characters& attackers,
                  const Characters& targets) {
    const int hits = effect.As<ForceAttackEffect>().NumberOfBasicHits;
    for (Character* const& attacker : attackers) {
        DamageInfos infos;
        for (int hit = 1; hit <= hits; ++hit) {
            // Compares the addresses of list entries, not the characters, which is why the loop
            // takes its entries by reference. With two attackers and three hits, the flag is set
            // on the sixth hit, the third of the second attacker. Heroes and enemies come in
            // separate calls, so each group has its own last hit.
            const bool isLast = hit == hits && &attacker == &attackers.back();
            // Drawn per hit, so the hits of one attacker can spread over several targets. The list
            // must not be empty, which ApplyForceAttackEffect checks beforehand.
            ForceHit(run, effect, *attacker, PickOne(targets, run.Battle.Random()), isLast, infos);
        }
        // Runs inside the loop, so the hits of one attacker are dealt before those of the next are
        // computed.
        CommonDamage(run.Battle, infos, nullptr, &run.WaitingDefeats);
    }
}

/// None when the character has nothing that it could be made to cast.
std::optional<AbilityCastInfo> GetForcedCast(BattleState& battle, const CompiledEffect& effect,
                                             Character& caster) {
    const auto& record = effect.As<ForceAbilityEffect>();
    // An ability named by the effect wins over what the character owns. Its level is the one in
    // the record, else 0 for a part of a raid boss, else the character's own level for that type.
    // A Passive without a level in the record, cast by an ordinary character of passive level 3,
    // goes out at level 3.
    if (effect.Ability) {
        const AbilityType type = record.AbilityType.value_or(AbilityType::PowerMove);
        const int ownLevel =
            type == AbilityType::Passive ? caster.PassiveAbilityLevel() : caster.PowerMoveAbilityLevel();
        return AbilityCastInfo{effect.Ability, &caster,
                               record.AbilityLevel.value_or(AsRaidBossPart(caster) ? 0 : ownLevel), type};
    }
    auto info = GetAbilityCastInfo(battle, caster);
    // An ability that itself forces casts is refused, since two characters could otherwise make
    // each other cast without end.
    if (!info || !info->Ability || info->Ability->HasForceAbilityEffect) return std::nullopt;
    info->AnimationTrigger = {};
    return info;
}

}  // namespace

EffectTargets ApplyDamageEffect(AbilityPayload& run, const CompiledEffect& effect) {
    BattleState& battle = run.Battle;
    const auto& record = effect.As<DamageEffect>();
    Characters targets = EvaluateCharacterTargets(run, effect);
    // A transformed character has been replaced by its successor, so the old body takes no hits.
    std::erase_if(targets, [](const Character* target) { return target->IsTransformed; });

    Character* const attacker = AttackerOf(run);
    // The attacker's values are gathered once. Each target then starts from its own copy, so
    // nothing set for one target leaks into the next.
    const ParameterList ofAttacker = run.ValuesWithCaster(attacker);
    DamageInfos infos;
    double sum = 0;
    for (Character* const target : targets) {
        ParameterList values{FormulaValues(ofAttacker)};
        run.SetTargetValues(values, *target);
        DamageInfo info = BeginAttack(run, record, attacker, *target);
        ChargeForBeingAttacked(battle, target, *target);

        // Without an attacker a hit cannot miss. The dodge check below is skipped once the hit has
        // missed, so a hit is not marked as both by these checks.
        const bool misses =
            attacker && record.CanMiss && !Formulas::CheckAndSetIfAttackerHitItsTarget(battle, info);
        if (misses || (record.CanBeDodged && Formulas::CheckAndSetIfDefenderDodged(battle, info))) {
            run.RegisterAttackedTarget(*target, false);
        } else {
            ComputeDamage(run, effect, values, info);
            // A hit with HasDamageBlocked set is not registered as successful, nor as failed.
            if (!info.HasDamageBlocked) run.RegisterAttackedTarget(*target, true);
        }
        sum += infos.Add(std::move(info)).Damage;
    }

    CommonDamage(battle, infos, nullptr, &run.WaitingDefeats);
    // The count includes targets that were missed or that dodged, but not the transformed ones
    // removed above.
    run.AddTotals(AbilityParameters::Damage, sum, targets.size());
    return {std::move(targets)};
}

EffectTargets ApplyForceAttackEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const auto& record = effect.As<ForceAttackEffect>();
    Characters heroes = EvaluateSources(run, effect);
    if (heroes.empty()) return {};
    Characters targets = EvaluateFinalTargets(run, effect, record.FinalTargetGraph,
                                              record.UsePreviousEffectsTargetsAsFinalTarget);
    // Stored before the check for emptiness, so that finding nobody is remembered too and no older
    // targets remain.
    RememberFinalTargets(run, targets);
    if (targets.empty()) return {};

    // Splits the sources by side. Heroes attack first, in the order of their portraits; enemies
    // follow in the order in which they were found.
    Characters enemies = heroes;
    std::erase_if(enemies, std::mem_fn(&Character::IsOnPlayerTeam));
    std::erase_if(heroes, std::not_fn(&Character::IsOnPlayerTeam));
    run.Battle.Portraits.Sort(heroes);
    ForceAttacks(run, effect, heroes, targets);
    ForceAttacks(run, effect, enemies, targets);
    return {std::move(targets)};
}

EffectTargets ApplyForceAbilityEffect(AbilityPayload& run, const CompiledEffect& effect) {
    BattleState& battle = run.Battle;
    const auto& record = effect.As<ForceAbilityEffect>();
    Characters casters = FindLiving(run, battle.Design.GetGraph(record.CasterTargetingGraph.Uid));
    if (casters.empty()) return {};

    Characters aims;
    if (!IsReferenceNull(record.OverrideTargetTargetingGraph)) {
        aims = FindLiving(run, battle.Design.GetGraph(record.OverrideTargetTargetingGraph));
        // Surplus aims are cut before they are remembered, so the stored list holds no one beyond
        // the number of casters.
        if (record.OneTargetPerCaster && aims.size() > casters.size()) aims.resize(casters.size());
        RememberFinalTargets(run, aims);
        // An override that finds nobody cancels the effect. Without an override the list is empty
        // as well, but the casts go ahead with a null target.
        if (aims.empty()) return {};
    }
    // When characters cast their own abilities, the caster of this effect is left out and does not
    // force itself.
    if (!effect.Ability) std::erase(casters, run.Caster);

    const auto scope = battle.Open(Scopes::ForcedCasts{record.AttackInParallel});
    Characters reached;
    std::size_t nextAim = 0;
    for (Character* const caster : casters) {
        // Checked again here, because an earlier cast in this loop may have killed a caster who
        // was alive when the list was made.
        auto info = IsAlive(caster) ? GetForcedCast(battle, effect, *caster) : std::nullopt;
        if (!info) continue;
        const auto castAt = [&](Character* target) {
            info->Target = target;
            std::ranges::copy(battle.Abilities.ForceCastAbility(*info), std::back_inserter(reached));
        };
        if (aims.empty()) {
            castAt(nullptr);
        } else if (!record.OneTargetPerCaster) {
            std::ranges::for_each(aims, castAt);
        } else {
            // Aims are handed out in order, then drawn at random once they run out. With three
            // casters and two aims, the first two casters get one aim each and the third draws
            // either. A caster who is skipped uses up no aim.
            castAt(aims[nextAim < aims.size() ? nextAim++
                                              : battle.Random().Next(static_cast<int>(aims.size()))]);
        }
    }

    if (!aims.empty()) return {std::move(aims)};
    // Copied before the list is moved into the result. A character reached by several casts can
    // appear more than once.
    run.LastResolvedTargets = reached;
    return {std::move(reached)};
}

}  // namespace Havrel::Rules
