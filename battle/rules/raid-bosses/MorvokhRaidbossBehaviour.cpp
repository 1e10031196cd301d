/*
 * Brings in the main part alone, and for the third phase adds the boss's other parts as clones
 * through a queued follow-up. From then on, each turn first makes dead parts untargetable and then
 * revives those that are ready.
 */
#include "battle/rules/raid-bosses/MorvokhRaidbossBehaviour.h"

#include "battle/rules/BattleState.h"

namespace Havrel::Rules {

void MorvokhRaidbossBehaviour::SpawnRaidbossParts(bool isInitialPhase) {
    SpawnPart(_boss.MainPart(), isInitialPhase);
    _battle.Tell(Facts::PartMaterialized{_boss.MainPart()});
}

void MorvokhPhase3RaidbossBehaviour::SpawnRaidbossParts(bool isInitialPhase) {
    MorvokhRaidbossBehaviour::SpawnRaidbossParts(isInitialPhase);
    _battle.FollowUps.push_back({FollowUp::SpawnClones});
}

void MorvokhPhase3RaidbossBehaviour::SpawnClones() {
    // Any number but one means that the clones are already there or the main part isn't, so a
    // repeated call adds nobody.
    if (_boss.IsDefeated() || _battle.Model.EnemyTeam.RaidBossParts().size() != 1) return;
    const auto scope = _battle.Open(Scopes::Step::Clones);
    // Relies on the main part being the first in the list.
    for (RaidBossPartModel* const clone : std::span(_boss.Parts()).subspan(1)) {
        SpawnPart(*clone, true, true);
        _battle.Tell(Facts::PartMaterialized{*clone});
    }
}

void MorvokhPhase3RaidbossBehaviour::ExecuteRaidBossTurn() {
    if (_boss.IsDefeated()) return;
    CommonRaidbossBehaviour::ExecuteRaidBossTurn();

    const auto scope = _battle.Open(Scopes::Step::Together);
    for (RaidBossPartModel* const clone : _boss.GetPartsReadyToRevive()) {
        _battle.Model.EnemyTeam.MakePartTargetable(*clone);
        CleanseDoTs(*clone);
        ReviveRaidBossSecondaryPart(*clone);
        // Told only if the cast has really given the clone health again.
        if (IsAlive(clone)) _battle.Tell(Facts::CloneRecovered{*clone});
    }
}

void MorvokhPhase3RaidbossBehaviour::HandleRaidBossPhaseChange() {
    EnemyTeamModel& team = _battle.Model.EnemyTeam;
    for (RaidBossPartModel* const part : team.RaidBossParts()) {
        // This step replaces the common one, so no pattern is looked up or cast.
        if (IsDead(part) && !part->IsUntargetable) team.MakePartUntargetable(*part);
    }
}

void MorvokhPhase3RaidbossBehaviour::ProcessRaidBossWeakSpots(RaidBossPartModel& part,
                                                              const DamageInfo& attack, const Scopes::Tile*) {
    if (!part.IsMainPart() && attack.Damage > 0 && IsDead(&part) && !part.IsUntargetable && !part.IsDying)
        _battle.Tell(Facts::CloneStunned{part});
}

}  // namespace Havrel::Rules
