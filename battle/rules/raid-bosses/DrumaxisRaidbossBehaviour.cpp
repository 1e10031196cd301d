/*
 * Lets a boss step aside for the minions that its patterns bring, and return when they are gone.
 * The phase change makes the parts untargetable, casts the pattern and compares the size of the
 * active team before and after to see whether they must stay away. The end of the minion phase
 * brings them back once nobody is active. Apart from that, matched tiles can stun the boss through
 * a weak spot or its weak colour.
 */
#include "battle/rules/raid-bosses/DrumaxisRaidbossBehaviour.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "data/RaidBossPartData.h"

namespace Havrel::Rules {

void DrumaxisRaidbossBehaviour::SpawnRaidbossParts(bool isInitialPhase) {
    CommonRaidbossBehaviour::SpawnRaidbossParts(isInitialPhase);
    const RaidBossPartModel& main = _boss.MainPart();
    _battle.Tell(Facts::StunCounterSetUp{main.WeakColor(), main.PartData().NbOfStrongTilesToMatchForStun});
}

bool DrumaxisRaidbossBehaviour::IsThereMinionsOnField() const {
    // With no active enemies all_of holds, so an empty field counts as one without minions.
    return !std::ranges::all_of(_battle.Model.EnemyTeam.ActiveEnemies(), &IEnemyModel::IsRaidBoss);
}

bool DrumaxisRaidbossBehaviour::ProcessToActivateRaidbossParts() {
    return !IsThereMinionsOnField() && !_boss.IsDefeated() && _boss.MainPart().IsUntargetable;
}

void DrumaxisRaidbossBehaviour::HandleRaidBossMinionPhaseEnd() {
    EnemyTeamModel& team = _battle.Model.EnemyTeam;
    if (!_boss.MainPart().IsUntargetable || team.HasActive()) return;
    team.BringBackAllRaidBossPartsIntoBattle();

    const auto scope = _battle.Open(Scopes::Step::Together);
    for (RaidBossPartModel* const part : team.RaidBossParts()) {
        // Reads and clears the flag in one step, so a return is told once for each withdrawal.
        // Parts that were dead when they withdrew have it unset and return untold.
        if (std::exchange(part->IsPartOfEnemyCountWhileUntargetable, false))
            _battle.Tell(Facts::PartReturned{*part});
    }
}

void DrumaxisRaidbossBehaviour::ExecuteRaidBossTurn() {
    if (_boss.MainPart().IsUntargetable || _boss.IsDefeated()) return;
    _battle.Tell(Facts::StunCounterReset{});
    CommonRaidbossBehaviour::ExecuteRaidBossTurn();
    // Asked only after the turn, as the pattern cast in it may have brought minions. No part is
    // revived among them.
    if (IsThereMinionsOnField()) return;

    const auto scope = _battle.Open(Scopes::Step::Together);
    for (RaidBossPartModel* const part : _boss.GetPartsReadyToRevive()) {
        part->IsUntargetable = false;
        ReviveRaidBossSecondaryPart(*part);
    }
}

void DrumaxisRaidbossBehaviour::HandleRaidBossPhaseChange() {
    const RaidBossPattern* const pattern = DuePattern();
    if (!pattern) return;

    // Minions may take the places of the parts.
    EnemyTeamModel& team = _battle.Model.EnemyTeam;
    team.MakeAllRaidBossPartsUntargetable();
    // Counted after the parts were made untargetable, so that only the casts below can change it.
    // With 0 before and 2 after, the parts stay away; with 0 and 0 they come straight back and no
    // withdrawal is told.
    const std::size_t before = team.Active().size();
    CleanseDoTs(_boss.MainPart());
    const auto scope = _battle.Open(Scopes::Step::Pattern);
    CastPatternAbilities(*pattern);
    if (team.Active().size() == before) return team.BringBackAllRaidBossPartsIntoBattle();

    for (RaidBossPartModel* const part : team.RaidBossParts()) {
        part->IsPartOfEnemyCountWhileUntargetable = IsAlive(part);
        _battle.Tell(Facts::PartWithdrew{*part});
        _battle.FollowUps.push_back({FollowUp::LoseFocus, part});
    }
}

void DrumaxisRaidbossBehaviour::ProcessRaidBossWeakSpots(RaidBossPartModel& part, const DamageInfo& attack,
                                                         const Scopes::Tile* tile) {
    if (!tile) return;
    const bool isBroken = !tile->IsHoming && attack.Damage >= 1 &&
                          part.CheckWeakSpotHit(tile->Fired->Coordinates().X, true) &&
                          part.IsWeakSpotBroken();
    // Worked out apart from the condition below, where a broken weak spot would cut the check
    // short and the strong tile would go unnoticed.
    const bool isStrong = part.CheckStrongTypeHit(tile->Fired->TypeIndex(), true);
    if (isBroken || (isStrong && part.ShouldBeStunnedFromStrongTiles())) StunRaidBoss();
}

}  // namespace Havrel::Rules
