/*
 * Casts a character's power move, or the whole synergy that the character stands in. UsePowerMove
 * goes through TryCastAbility, which chooses between CastSynergy and CastPowerMove, and then
 * settles the board, the portraits and the wave in that order. Both ways tell of the activation
 * first and hand an AbilityCastInfo to battle.Abilities.CastAbility. A false return means that
 * nothing was cast, and then UsePowerMove skips all that would follow.
 */
#include "battle/rules/turns/PowerMoves.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/EnemyMovement.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/Phases.h"
#include "battle/rules/turns/Synergies.h"
#include "data/BattleReportPayload.h"
#include "data/RaidBossPartData.h"
#include "models/battle/BattleReport.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

AbilityCastInfo PowerMoveOf(BattleState& battle, Character& caster) {
    return {battle.Design.GetAbility(caster.PowermoveAbility()), &caster, caster.PowerMoveAbilityLevel()};
}

// Heroes of the player and raid boss parts need no more than an ability; the AI has no say over
// them. For other enemies an ability on the equipment is enough, and the AI is asked last, so not
// about an enemy with nothing to cast.
bool WantsToCast(BattleState& battle, Character& caster) {
    if (caster.IsOnPlayerTeam() || AsRaidBossPart(caster)) return caster.HasAbility();
    const Character* const equipment = EquipmentOf(caster);
    return (caster.HasAbility() || (equipment && equipment->HasAbility())) &&
           battle.EnemiesAi.ShouldUsePowermove(battle, caster);
}

void CastInSynergy(BattleState& battle, const SynergyGroupModel& group, Character& member,
                   const std::vector<std::string>& uids) {
    const auto scope = battle.Open(Scopes::SynergyMember{member});
    // The charge is emptied before the cast, but its loss is raised as a trigger only after it, so
    // the amount has to be kept: 100 spent becomes a change of -100.
    const double spent = member.Special().Empty();
    AbilityCastInfo info = PowerMoveOf(battle, member);
    info.IsPartOfSynergy = true;
    battle.Abilities.CastAbility(info);
    battle.Abilities.Raise({TriggerType::ChargeChanged},
                           VitalsChangedTriggerPayload{{&member, &member}, -spent});

    // The synergy abilities reuse the info of the power move. Caster and IsPartOfSynergy carry
    // over, while ability and level are replaced each time.
    for (const auto& [ability, level] : group.GetSynergyAbilities(member)) {
        if (!ability) continue;
        AddUsedSynergy(battle.Report(), OrEmpty(ability->Uid), uids, !battle.Model.AutoPlayEnabled);
        info.Ability = battle.Design.GetAbility(ability);
        info.AbilityLevel = level;
        battle.Abilities.CastAbility(info);
    }
}

void CastSynergy(BattleState& battle, SynergyGroupModel& group) {
    const auto scope = battle.Open(Scopes::Synergy{group});
    group.IsCasting = true;
    std::vector<std::string> uids;
    for (const Character* const member : group.Members())
        uids.push_back(member->Uid());

    // Sorting a copy leaves the group's own order alone. The cast follows the portraits from left
    // to right.
    Characters members = group.Members();
    battle.Portraits.Sort(members);
    for (Character* const member : members)
        CastInSynergy(battle, group, *member, uids);
    group.IsCasting = false;
}

void NotePowerMove(BattleState& battle, Character& hero, const AbilityData& ability) {
    // A lone cast ends the hero's unlinking. Linking passes over unlinked heroes, so without this
    // the hero could stay out of new groups.
    if (hero.IsUnlinked()) {
        hero.SetIsUnlinked(false);
        battle.Tell(Facts::Relinked{hero});
    }
    // Must come before AddUsedPowerMove, because the empty list is what marks the first power
    // move.
    if (battle.Report().UsedPowerMoves.empty())
        battle.Report().TimeBeforeFirstPowerMove = GetBattleDurationInSeconds(battle);
    AddUsedPowerMove(battle.Report(), OrEmpty(ability.Uid), hero.Uid());
}

bool CastPowerMove(BattleState& battle, Character& caster) {
    auto info = GetAbilityCastInfo(battle, caster);
    // No part that casts is left. The charge stays, unlike in the case further down.
    if (!info) return false;
    // Set before the level is checked, so a hero of level 0 passes that check in this tutorial
    // step.
    if (battle.Setup.Tutorial && battle.Setup.Tutorial->IsAtPowerMoveStep()) info->AbilityLevel = 1;

    // With nothing to cast the charge is lost all the same, and the new charge is told.
    if (!info->Ability || info->AbilityLevel < 1) {
        caster.Special().Empty();
        battle.Tell(Facts::ChargeSet{caster});
        return false;
    }
    if (caster.IsOnPlayerTeam()) NotePowerMove(battle, caster, *info->Ability->Record);
    battle.Tell(Facts::PowerMoveActivated{caster, false});
    caster.IsTryingToCast = true;
    return battle.Abilities.CastAbility(*info);
}

}  // namespace

bool UsePowerMove(BattleState& battle, Character& hero) {
    if (!TryCastAbility(battle, hero)) return false;
    SolveGrid(battle);
    // Updates the portraits too, which is left out once the battle has ended. PostSpecial runs
    // either way.
    if (!battle.HasEnded()) TrySetFtueSynergy(battle);
    PostSpecial(battle);
    return true;
}

bool TryCastAbility(BattleState& battle, Character& caster) {
    if (!caster.CanUseAbility() || !WantsToCast(battle, caster)) return false;
    const auto group = battle.Model.PlayerTeam.GetSynergyGroupWith(caster);
    if (!group) return CastPowerMove(battle, caster);

    // The group leaves the team before it casts. The local pointer shares ownership and keeps it
    // alive until the cast is over.
    battle.Model.PlayerTeam.RemoveSynergyGroup(*group);
    battle.Tell(Facts::PowerMoveActivated{caster, true});
    CastSynergy(battle, *group);
    return true;
}

std::optional<AbilityCastInfo> GetAbilityCastInfo(BattleState& battle, Character& caster) {
    const RaidBossPartModel* part = AsRaidBossPart(caster);
    if (!part) return PowerMoveOf(battle, caster);
    // Moves are chosen with battle.Random(), so two calls for the same part can give different
    // ones.
    if (!part->PartData().IsCaster)
        part = battle.Model.EnemyTeam.RaidBossModel->ChooseRandomCasterPart(battle.Random());
    if (!part) return std::nullopt;

    const auto move = part->GetPowerMoveToCast(battle.Random());
    return AbilityCastInfo{.Ability = battle.Design.GetAbility(move.Ability),
                           .Caster = &caster,
                           .AbilityLevel = move.AbilityLevel,
                           .AbilityType = AbilityType::RaidBossPowerMove,
                           .AnimationTrigger = move.AnimationTriggerPrefix};
}

// The defeated are cleared before the minion phase and the outcome are looked at, and enemies move
// up after that. No step here asks HasEnded itself, so each is called even when the battle has
// just been decided.
void PostSpecial(BattleState& battle) {
    CleanupDefeatedEnemies(battle);
    if (battle.Model.EnemyTeam.RaidBossMainPart()) battle.RaidbossBehaviour->HandleRaidBossMinionPhaseEnd();
    CheckWinOrLose(battle);
    MoveEnemiesWave(battle);
    WaveEndCheck(battle);
}

}  // namespace Havrel::Rules
