/*
 * Chains the attacks in the order they were added: all play in parallel, but each first waits for
 * the bar changes of the one before.
 */
#include "battle/playback/sequencers/EnemyTurnSequencer.h"

namespace Havrel::Playback {

void EnemyTurnSequencer::AddAttack(IEnemyModel& enemy, ActionPtr attack) {
    if (attack) _attacks.Add(&enemy, Attack{std::move(attack)});
}

void EnemyTurnSequencer::AddEnemyTurnInfo(IEnemyModel& enemy) {
    // The attack has to be added first, or the countdown would not wait for it.
    if (Attack* const attack = _attacks.Find(&enemy)) {
        attack->Countdown = Parallel({_make.UpdateSpecial(enemy), _make.UpdateEnemyTurnCountdown(enemy)});
    } else {
        Add(_make.UpdateEnemyTurnCountdown(enemy));
    }
}

void EnemyTurnSequencer::Finish() {
    ActionPtr previous;
    for (const auto& [enemy, attack] : _attacks) {
        // One that moves no bar is waited for as a whole.
        Actions awaited = GetAllSubActions(previous, &BattleAction::IsHealthBarModifier);
        if (awaited.empty()) awaited.push_back(previous);
        Add(Sequential({Monitored(std::move(awaited)), attack.Action, attack.Countdown}));
        previous = attack.Action;
    }
    const ActionPtr turn = Parallel(std::move(_actions));
    // Without an attack there is nothing to lock input for.
    _parent->Add(_attacks.empty() ? turn : _make.WithInputLocked(turn));
}

}  // namespace Havrel::Playback
