/*
 * Connects the rules of a battle to what is shown of it. The recorder listens to the controller
 * and has the action factory and the sequencer to work with; Update then advances the sequencer
 * frame by frame. Feedback passes through _bars, which remember what was shown, and when the
 * sequencer runs dry SettleBars turns what still differs from the models into more actions.
 */
#include "battle/playback/BattlePlayback.h"

#include <algorithm>

#include "battle/playback/sequencers/Recorder.h"
#include "battle/rules/BattleController.h"
#include "battle/rules/Characters.h"
#include "models/battle/BattleModel.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel {

// The factory and the recorder hold on to the gate, the bars and the sequencer, so these must stay
// declared before them: they are built first and destroyed last.
BattlePlayback::BattlePlayback(BattleController& battle, IFeedbackFacade& facade,
                               IBattleActionProvider& provider, IPlaybackHost& host, GridDelays delays)
    : _battle(battle),
      _bars(facade),
      _actions(
          std::make_unique<Playback::ActionFactory>(battle, _bars, provider, host, _gate, std::move(delays))),
      _recorder(std::make_unique<Playback::Recorder>(*_actions, _sequencer)) {
    BattleModel& model = *battle.Model();
    model.PowerMovesInteractionModel = &_gate.Model;
    model.AddInputLock();
    // Records the heroes' present values as shown. Without a record, CorrectionsFor has nothing to
    // compare and returns nothing.
    for (const IBattleCharacterModel* const hero : model.PlayerTeam.All())
        _bars.Show(*hero);
    battle.AddListener(*_recorder);
}

// Runs before the members are destroyed, so the controller never calls a recorder that is gone.
BattlePlayback::~BattlePlayback() { _battle.RemoveListener(*_recorder); }

void BattlePlayback::Update() {
    if (_battle.Model()->BattlePaused || IsIdle()) return;
    _sequencer.Update();
    // True only in the update that finished the last action, because an idle sequencer returns
    // above.
    if (IsIdle()) SettleBars();
}

void BattlePlayback::SettleBars() {
    Actions corrections;
    const auto settle = [&](IBattleCharacterModel& character) {
        for (Feedback& correction : _bars.CorrectionsFor(character))
            corrections.push_back(_actions->Show(std::move(correction)));
    };
    for (const bool ofPlayer : {true, false}) {
        for (IBattleCharacterModel* const each : _battle.Model()->GetTeam(ofPlayer).Active()) {
            settle(*each);
            if (IBattleCharacterModel* const equipment = Rules::EquipmentOf(*each)) settle(*equipment);
        }
    }
    // The order counts too: the same enemies in another order also get their arrows redone.
    if (!std::ranges::equal(_battle.Model()->EnemyTeam.ActiveEnemies(), _bars.EnemiesWithArrows()))
        corrections.push_back(_actions->UpdateGridArrows());
    _sequencer.AddParallelAction(Parallel(std::move(corrections)));
}

bool BattlePlayback::CanPlayerMoveOnBoard() const {
    return _gate.CanPlayerInteractWithBoard() && !_battle.Model()->InputLocked() &&
           !_battle.Model()->HasBattleEnded();
}

bool BattlePlayback::CanPlayerActivatePowerMove() const {
    return _gate.CanPlayerInteractWithPortrait() && !_battle.Model()->HasBattleEnded();
}

bool BattlePlayback::CanAutoplay() const {
    const BattleModel& model = *_battle.Model();
    return CanPlayerMoveOnBoard() && model.IsFeedbackPlayerTurn() && !model.BattlePaused &&
           !model.IsTouchingBoard && !_sequencer.IsAnyActionRunning();
}

}  // namespace Havrel
