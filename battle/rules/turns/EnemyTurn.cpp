/*
 * Runs the enemies' turn once the board has settled, then hands the turn back to the player.
 * PostBoardActions leads through both halves and stops as soon as the battle has ended. In the
 * enemies' half, raid boss, clean-up, advance, attacks, mechanics and the checks of the outcome
 * follow one another. For each enemy, Act chooses between a power move, a tick of the countdown
 * and a basic attack.
 */
#include "battle/rules/turns/EnemyTurn.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/damage/Formulas.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/EnemyMovement.h"
#include "battle/rules/turns/Mechanics.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/Phases.h"
#include "battle/rules/turns/PowerMoves.h"
#include "battle/rules/turns/Synergies.h"

namespace Havrel::Rules {
namespace {

// What an enemy did in the first loop of ProcessEnemiesAttacks, kept until all have acted and the
// second loop tells of it.
struct EnemyTurnInfo {
    IEnemyModel* Enemy;
    double ChargeGained;
    bool HasAttacked;
};

bool CanAct(const Character* enemy) { return IsAlive(enemy) && !enemy->IsTransformed; }

/// True when it has attacked. A power move leaves the countdown as it is.
bool Act(BattleState& battle, IEnemyModel& enemy) {
    const auto scope = battle.Open(Scopes::EnemyAction{enemy});
    if (TryCastAbility(battle, enemy)) return true;

    ICountdown& countdown = enemy.TurnCountdown();
    if (!countdown.Elapsed()) {
        // A stunned enemy's countdown stands still, so the stun also delays its attack.
        if (!enemy.IsStunned()) countdown.Tick();
        return false;
    }
    if (RaidBossPartModel* const part = AsRaidBossPart(enemy)) {
        battle.RaidbossBehaviour->CastRaidBossBasicAttack(*part);
    } else if (!ExecuteEnemyBasicAttack(battle, enemy)) {
        // Leaves before the reset: the countdown stays elapsed, and the enemy can try again on its
        // next turn.
        return false;
    }
    countdown.Reset();
    // The turn of the attack already counts towards the next countdown.
    countdown.Tick();
    return true;
}

void ProcessEnemiesAttacks(BattleState& battle) {
    if (battle.HasEnded()) return;
    const auto scope = battle.Open(Scopes::Step::EnemyAttacks);
    auto infos = ListPool<EnemyTurnInfo>::Get();
    // Attacks and triggers may change the active team, so the loop walks a copy.
    for (Character* const enemy : CopyOf(battle.Model.EnemyTeam.Active())) {
        if (!CanAct(enemy) || !enemy->CanPerformAttack()) continue;
        const double gained = Formulas::GainCharge(battle, *enemy, battle.Config.EnemySpecialPerTurn);
        RaiseChargeGained(battle, enemy, *enemy, gained);
        // Asked again because the triggers of the charge may have killed or transformed it. Act
        // runs while the entry is being built; an enemy that drops out here gets no entry, and no
        // EnemyTurnTaken is told for it.
        if (CanAct(enemy)) infos.push_back({enemy->AsEnemy(), gained, Act(battle, *enemy->AsEnemy())});
    }

    for (const auto& [enemy, gained, hasAttacked] : infos) {
        // Abilities hear of an idle enemy's charge a second time, and the design is balanced on that.
        if (gained > 0 && !hasAttacked) {
            const auto charge = battle.Open(Scopes::EnemyCharge{*enemy});
            RaiseChargeGained(battle, enemy, *enemy, gained);
        }
        battle.Tell(Facts::EnemyTurnTaken{*enemy, hasAttacked});
    }
}

void ProcessEnemiesTurn(BattleState& battle, bool decreaseTurnCountdown) {
    battle.SetTurn(false);
    if (battle.Model.EnemyTeam.RaidBossMainPart()) {
        CommonRaidbossBehaviour& behaviour = *battle.RaidbossBehaviour;
        if (behaviour.ProcessToActivateRaidbossParts()) behaviour.HandleRaidBossMinionPhaseEnd();
        behaviour.ExecuteRaidBossTurn();
    }

    battle.Tell(Facts::TurnPassed{false});
    // Cleaned up before the advance, which takes its distance from the foremost active enemy.
    CleanupDefeatedEnemies(battle);
    MoveEnemiesWave(battle);
    ProcessEnemiesAttacks(battle);
    CheckBattleMechanic(battle, decreaseTurnCountdown);
    CheckWinOrLose(battle);
    WaveEndCheck(battle);
    // Over a full round, this call, the two in PostBoardActions and the one in GiveTurnToPlayer
    // tick each pairing of the two flags once.
    if (!battle.HasEnded()) battle.Abilities.TickTurn(false, false);
}

void GiveTurnToPlayer(BattleState& battle) {
    battle.SetTurn(true);
    battle.Abilities.TickTurn(true, true);
    // Queued before PostSpecial, so the flags are reset first when the follow-ups run.
    battle.FollowUps.push_back({FollowUp::ResetHitFlags});
    battle.Tell(Facts::TurnPassed{true});
    // The enemies' turn may have changed the board. Only if something moved is PostSpecial queued,
    // and settling may itself end the battle, hence the check below.
    if (SolveGrid(battle)) battle.FollowUps.push_back({FollowUp::PostSpecial});
    if (!battle.HasEnded()) TrySetFtueSynergy(battle);
}

}  // namespace

void PostBoardActions(BattleState& battle, bool decreaseTurnCountdown) {
    if (battle.HasEnded()) return;
    const auto scope = battle.Open(Scopes::Step::EnemyTurn);
    battle.Abilities.TickTurn(true, false);
    battle.Abilities.TickTurn(false, true);
    if (!battle.HasEnded()) ProcessEnemiesTurn(battle, decreaseTurnCountdown);
    if (!battle.HasEnded()) GiveTurnToPlayer(battle);
}

bool ExecuteEnemyBasicAttack(BattleState& battle, IEnemyModel& enemy) {
    // An enemy that skips its basic attack is treated like one without a target: nothing happens
    // and the result is false.
    Character* const target =
        enemy.SkipBasicAttack() ? nullptr : battle.EnemiesAi.GetBasicAttackTarget(battle, enemy);
    if (target) ExecuteEnemyBasicAttack(battle, enemy, *target);
    return target;
}

void ExecuteEnemyBasicAttack(BattleState& battle, IEnemyModel& enemy, Character& target) {
    DamageInfo attack = DamageInfo::Simple(&enemy, target, enemy.Color(), 0);
    // Charged before the damage is worked out, so even a blow that kills the target charges it
    // first.
    RaiseChargeGained(battle, &target, target,
                      Formulas::GainCharge(battle, target, battle.Config.PlayerSpecialWhenAttacked));
    // The attack was made with 0 damage; the amount is worked out here, before the hit is dealt.
    GetEnemyDamage(battle, attack);
    DamageInfos infos;
    infos.Add(std::move(attack));
    CommonDamage(battle, infos);
    // Only heroes note the wave in which they fell.
    if (target.IsOnPlayerTeam() && IsDead(&target)) target.LastWave = battle.Model.CurrentPhaseIndex();
}

}  // namespace Havrel::Rules
