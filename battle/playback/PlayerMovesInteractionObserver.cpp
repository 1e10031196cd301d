/*
 * Keeps the counters that decide whether the player may act. Watch sorts an action by its feedback
 * and ties the rise and fall of one counter to the action's callbacks, so each rise relies on the
 * action being completed. Enemies are counted apart: the number by the rules, less those whose
 * spawning has yet to be shown.
 */
#include "battle/playback/PlayerMovesInteractionObserver.h"

#include "core/life/Ref.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {
namespace {

using Gate = PlayerMovesInteractionModel;
using Counter = int Gate::*;

// Kinds that count as soon as they are recorded, before their turn comes. Null sends Watch on to
// the kinds that count from their start.
Counter CounterFromRecording(const FeedbackBattleAction& action) {
    if (action.As<MoveAndCreateTilesAction>() || action.As<ReplaceTilesAction>())
        return &Gate::TilesMovements;
    if (action.As<BossIntroAction>()) return &Gate::CameraMovement;
    if (const auto* const hit = action.As<ChangeHealthAndArmorAction>();
        hit && hit->DamageInfo.IsFromForceAttack)
        return &Gate::ForcedAttacks;
    if (const auto* const revival = action.As<ReviveCharacterAction>();
        revival && !revival->Target->IsOnPlayerTeam())
        return &Gate::EnemiesReviving;
    return nullptr;
}

Counter CounterFromStart(const FeedbackBattleAction& action) {
    if (action.As<MoveEnemyAction>() || action.As<MoveCameraAction>()) return &Gate::EnemiesMovement;
    return action.As<InBattleNarrativeSequenceAction>() ? &Gate::NarrativeSequence : nullptr;
}

}  // namespace

void PlayerMovesInteractionObserver::Watch(FeedbackBattleAction& action) {
    if (const Counter counter = CounterFromRecording(action)) {
        // Change only builds the function; the second pair of parentheses runs it at once.
        Change(counter, 1)();
        action.OnCompleted = Change(counter, -1);
    } else if (const Counter started = CounterFromStart(action)) {
        action.BeforeRegister = Change(started, 1);
        action.OnCompleted = Change(started, -1);
    } else if (const auto* const spawn = action.As<SpawnEnemyAction>(); spawn && spawn->Model->AsEnemy()) {
        // This rise reaches the model with the next CountEnemies, while the fall is applied just
        // before the spawn is registered.
        ++_unseenEnemies;
        action.BeforeRegister = [this] { CountEnemies(-1); };
    }
}

/// The facade may complete an action when the battle is gone.
std::function<void()> PlayerMovesInteractionObserver::Change(Counter counter, int delta) {
    return [self = Ref(this), counter, delta] {
        if (!self) return;
        self->Model.*counter += delta;
        self->Model.Update();
    };
}

void PlayerMovesInteractionObserver::SetActiveEnemies(int count) {
    _activeEnemies = count;
    CountEnemies(0);
}

void PlayerMovesInteractionObserver::CountEnemies(int unseenDelta) {
    _unseenEnemies += unseenDelta;
    // With three active enemies and one unseen, two are on the field; when its spawn starts, the
    // delta of -1 makes it three.
    Model.EnemiesOnField = _activeEnemies - _unseenEnemies;
    Model.Update();
}

}  // namespace Havrel
