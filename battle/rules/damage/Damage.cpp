/*
 * Carries worked-out attacks through to their consequences: events for the abilities, loss of
 * armour and health, and defeat. CommonDamage applies a hit within a scope of its own; a target
 * left without health is then defeated at once or noted for DefeatEmptied. Defeats by attack pass
 * through ProcessDefeat, where IsDying lets a character in a single time, while
 * CleanupDefeatedEnemies goes straight to LeaveTeam. Steps that have to wait, such as the loss of
 * focus, are queued in the battle's FollowUps.
 */
#include "battle/rules/damage/Damage.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/StatusEffects.h"
#include "battle/rules/damage/Formulas.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/Synergies.h"
#include "data/RaidBossPartData.h"
#include "models/battle/BattleReport.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Rules {
namespace {

using enum TriggerType;

TriggerUsageContext ContextOf(const Scopes::Tile* tile) noexcept {
    return tile ? TriggerUsageContext::HoldUntilCascadesFinished : TriggerUsageContext::ApplyImmediately;
}

// A loss is raised as a negative change: 30 points lost become -30.
void RaiseLoss(BattleState& battle, TriggerType trigger, const DamageInfo& attack, int lost,
               TriggerUsageContext context) {
    battle.Abilities.Raise(
        {trigger},
        VitalsChangedTriggerPayload{{attack.Attacker, &attack.GetTarget()}, -static_cast<double>(lost)},
        context);
}

void TakeHealth(BattleState& battle, const TriggerPayload& payload, int amount, TriggerUsageContext context) {
    const auto& attack = std::get<DamageInfo>(payload);
    Character& target = attack.GetTarget();
    // What was really taken, not the amount asked for, decides on charge and HealthChanged. The
    // damage events are raised in either case.
    const int taken = target.Health().Remove(amount);
    battle.Abilities.Raise({DamageDealt, DamageReceived}, payload, context);
    if (taken > 0) {
        if (!target.IsOnPlayerTeam())
            RaiseChargeGained(battle, &target, target,
                              Formulas::GainChargeOnDamageReceived(battle, target, taken), context);
        RaiseLoss(battle, HealthChanged, attack, taken, context);
    }
    if (const Character* const attacker = attack.Attacker) {
        // The report gets the whole damage, including the share that armour took, and names the
        // wearer even when its equipment was struck. Without an attacker there is nobody to
        // credit.
        AddDamageDealt(battle.Report(),
                       {attacker->Uid(), attack.Target->Uid(), attack.Damage, attack.AbilityType,
                        attacker->IsOnPlayerTeam(), attack.IsPartOfSynergy});
    }
}

/// With the front row empty, the others move up once the ability is over.
void TryTriggerPostSpecial(BattleState& battle, IEnemyModel& defeated) {
    // The defeated enemy hasn't left the team yet at this point, so it is the check for being
    // alive that keeps it from holding the front.
    const bool isFrontHeld =
        std::ranges::any_of(battle.Model.EnemyTeam.ActiveEnemies(),
                            [](const IEnemyModel* each) { return each->Position.Row == 0 && IsAlive(each); });
    if (defeated.IsRaidBoss() || !isFrontHeld) battle.FollowUps.push_back({FollowUp::PostSpecial});
}

void LeaveTeam(BattleState& battle, Character& defeated) {
    battle.Model.GetTeam(defeated.IsOnPlayerTeam()).Defeat(defeated);
    if (defeated.IsOnPlayerTeam()) return;

    battle.FollowUps.push_back({FollowUp::LoseFocus, &defeated});
    const RaidBossPartModel* const part = AsRaidBossPart(defeated);
    // A raid boss part that can't be defeated loses the focus but gets no DoneDying.
    if (!part || part->PartData().CanBeDefeated) battle.FollowUps.push_back({FollowUp::DoneDying, &defeated});
    if (!part || !part->IsMainPart()) return;

    // The other parts have health left, but their abilities mustn't go on into the next tier.
    for (RaidBossPartModel* const other : battle.Model.EnemyTeam.RaidBossParts())
        other->IsDying = true;
}

void ProcessDefeat(BattleState& battle, Character& target, const DamageInfo& attack,
                   TriggerUsageContext context) {
    // The flag is set before anything is raised, so a reaction that defeats the same target again
    // ends here.
    if (std::exchange(target.IsDying, true)) return;
    const auto scope = battle.Open(Scopes::Defeat{target});

    EnemyEquipmentModel* const equipment = AsEquipment(target);
    IEnemyModel* const enemy = target.AsEnemy();
    if (equipment) equipment->DetachFromOwner();
    if (enemy) AddDefeatedEnemy(battle.Report(), *enemy);
    UnregisterAllEffectOnTarget(battle, target);
    battle.Abilities.Raise({CharacterDefeated}, CharacterTriggerPayload{attack.Attacker, &target}, context);

    // The target must be the one the attack was aimed at, which leaves out struck equipment and
    // the minions that fall with a raid boss.
    if (enemy && attack.IsAbility && attack.Target == &target) TryTriggerPostSpecial(battle, *enemy);
    CheckValidSynergyGroups(battle, false);
    RemovePassiveEffects(battle, target);
    // Equipment was detached from its owner above and leaves no team. The win check follows last,
    // so that it is made with the defeated already out of the team.
    if (!equipment) LeaveTeam(battle, target);
    CheckWinOrLose(battle);
}

}  // namespace

void CommonDamage(BattleState& battle, const DamageInfos& attacks, const Scopes::Tile* tile,
                  std::vector<DamageInfo>* waitingDefeats) {
    for (const auto* const failed : {&attacks.Missed, &attacks.Dodged}) {
        for (const DamageInfo& attack : *failed) {
            const auto scope = battle.Open(Scopes::Hit{attack});
            battle.Abilities.Raise({DealDamageMissed, ReceiveDamageMissed, DealAttack, ReceiveAttack}, attack,
                                   ContextOf(tile));
        }
    }

    for (const DamageInfo& attack : attacks.Final) {
        // Asked again for each hit, since an earlier one in the list may have beaten the target.
        if (!CanBeApplied(attack)) continue;
        {
            // The inner block closes the scope of the hit before a defeat opens its own.
            const auto scope = battle.Open(Scopes::Hit{attack});
            ComputeDamages(battle, attack, tile);
        }
        if (IsAlive(&attack.GetTarget())) continue;
        // Hits before the last of a series leave the defeat for later. It isn't put off for struck
        // equipment, nor when the caller gave no list.
        if (waitingDefeats && attack.IsPartOfAMultiAttack && !attack.IsLastOfMultiAttack &&
            !attack.TargetEquipment) {
            waitingDefeats->push_back(attack);
        } else {
            DefeatTarget(battle, attack, ContextOf(tile));
        }
    }
}

bool CanBeApplied(const DamageInfo& attack) noexcept {
    const Character& target = attack.GetTarget();
    return attack.IsPartOfAMultiAttack || (IsAlive(&target) && target.IsSpawned);
}

void ComputeDamages(BattleState& battle, const DamageInfo& original, const Scopes::Tile* tile) {
    // The work is done on a copy, so the caller's attack keeps its values. `attack` refers into
    // the payload, which means that changes made to it here, such as damage set to 0, are what the
    // abilities get to see.
    TriggerPayload payload = original;
    DamageInfo& attack = std::get<DamageInfo>(payload);
    Character& target = attack.GetTarget();
    if (battle.Setup.Tutorial && battle.Setup.Tutorial->IsEpicMorvokhGonnaDie(attack)) attack.Damage = 0;

    const TriggerUsageContext context = ContextOf(tile);
    battle.Abilities.Raise({WillDealDamage, WillReceiveDamage}, payload, context);
    if (attack.HasDamageBlocked) {
        battle.Abilities.Raise({DealDamageBlocked, ReceiveDamageBlocked, DealAttack, ReceiveAttack}, payload,
                               context);
    } else {
        battle.Abilities.Raise({DealAttack, ReceiveAttack, DealHit, ReceiveHit}, payload, context);
    }

    // Armour goes first: with 50 damage against 30 armour, 20 are left for health. If nothing is
    // left, TakeHealth is skipped and with it DamageDealt and DamageReceived.
    int rest = attack.Damage;
    if (!attack.IgnoresArmor) {
        const int taken = target.Armor().Remove(rest);
        rest -= taken;
        if (taken > 0) RaiseLoss(battle, ArmorChanged, attack, taken, context);
        attack.IsArmorDestroyed |= target.Armor().IsEmpty();
    }
    if (rest > 0) TakeHealth(battle, payload, rest, context);

    if (RaidBossPartModel* const part = AsRaidBossPart(target))
        battle.RaidbossBehaviour->ProcessRaidBossWeakSpots(*part, attack, tile);
}

void DefeatTarget(BattleState& battle, const DamageInfo& attack, TriggerUsageContext context) {
    Character& target = attack.GetTarget();
    // A reaction to the hit may have given it another body, which has taken over its health.
    if (target.IsTransformed) return;
    ProcessDefeat(battle, target, attack, context);

    const RaidBossPartModel* const part = AsRaidBossPart(target);
    if (!part || !part->IsMainPart()) return;
    CheckRaidBossDamageDone(battle);
    // Walks a copy, since each defeat takes a minion out of the active enemies.
    for (Character* const minion : CopyOf(battle.Model.EnemyTeam.Active())) {
        if (AsRaidBossPart(*minion)) continue;
        // The attack needn't have struck the minion, so its health is emptied by hand. The
        // attacker is still named as the one who defeated it.
        minion->Health().Empty();
        ProcessDefeat(battle, *minion, attack, context);
    }
}

void DefeatEmptied(BattleState& battle, std::vector<DamageInfo>& waitingDefeats) {
    // The list is exchanged for an empty one first, so that reactions can add to it while the old
    // one is walked. A target may be in it more than once, as a series goes on after emptying it;
    // IsDying stops the repeated defeat.
    for (const DamageInfo& attack : std::exchange(waitingDefeats, {})) {
        // A target that has regained health since its hit is spared.
        if (IsDead(&attack.GetTarget())) DefeatTarget(battle, attack, TriggerUsageContext::ApplyImmediately);
    }
}

// CharacterDefeated, the report and the win check belong to ProcessDefeat and are left out here.
// IsDying is therefore set by hand, and enemies that already have it are passed over.
void CleanupDefeatedEnemies(BattleState& battle) {
    for (Character* const enemy : CopyOf(battle.Model.EnemyTeam.Active())) {
        if (IsAlive(enemy) || enemy->IsDying) continue;
        const auto scope = battle.Open(Scopes::Defeat{*enemy});
        enemy->IsDying = true;
        LeaveTeam(battle, *enemy);
    }
}

void RaiseChargeGained(BattleState& battle, Character* caster, Character& target, double gained,
                       TriggerUsageContext context) {
    if (gained > 0)
        battle.Abilities.Raise({ChargeChanged}, VitalsChangedTriggerPayload{{caster, &target}, gained},
                               context);
}

}  // namespace Havrel::Rules
