/*
 * Works through battle.FollowUps when a command is over, then closes the battle if it is decided.
 * Entries may queue further ones, which run in the same sweep. Each later stage that can add some
 * is followed by another sweep, so the results are made with an empty queue.
 */
#include "battle/rules/turns/FollowUps.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/PowerMoves.h"

namespace Havrel::Rules {
namespace {

// Taken by value, since handling it may grow the list and move its memory.
void Run(BattleState& battle, FollowUp followUp) {
    BattleModel& model = battle.Model;
    Character* const subject = followUp.Subject;
    switch (followUp.What) {
        case FollowUp::Spawned:
            // One that has begun to die in the meantime doesn't count as spawned any more.
            if (!subject->IsDying) subject->IsSpawned = true;
            break;
        case FollowUp::DoneDying:
            // Whoever is alive again by now keeps both flags.
            if (IsDead(subject)) subject->IsDying = subject->IsSpawned = false;
            break;
        case FollowUp::DoneTransforming:
            subject->IsTransforming = false;
            model.GetTeam(subject->IsOnPlayerTeam()).RemoveTransforming(*subject->TransformedFrom);
            break;
        case FollowUp::LoseFocus:
            // The focus may have passed to another enemy since this was queued, and then it stays.
            if (model.FocusedEnemy != subject->AsEnemy()) break;
            model.FocusedEnemy = nullptr;
            battle.Tell(Facts::FocusChanged{});
            break;
        case FollowUp::PostSpecial:
            PostSpecial(battle);
            break;
        case FollowUp::ResetHitFlags:
            model.ResetEnemyHitFlag();
            break;
        case FollowUp::SpawnClones:
            if (!battle.HasEnded()) battle.RaidbossBehaviour->SpawnClones();
            break;
    }
}

void RunAll(BattleState& battle) {
    // An index and a fresh size on each round take in entries added meanwhile; iterators could
    // dangle.
    for (std::size_t next = 0; next < battle.FollowUps.size(); ++next)
        Run(battle, battle.FollowUps[next]);
    battle.FollowUps.clear();
}

}  // namespace

void RunFollowUps(BattleState& battle) {
    RunAll(battle);
    // However the last enemy fell, the player isn't left to play against nobody.
    if (!battle.HasEnded() && !battle.Model.EnemyTeam.HasActive()) {
        PostSpecial(battle);
        RunAll(battle);
    }
    if (!battle.HasEnded()) return;

    GameEnded(battle);
    RunAll(battle);
    MakeResults(battle);
    battle.Tell(Facts::BattleDecided{battle.IsWon});
}

}  // namespace Havrel::Rules
