#pragma once

#include "battle/playback/actions/FeedbackBattleAction.h"
#include "models/battle/PlayerMovesInteractionModel.h"

namespace Havrel {

/// The gate: it keeps the player's hands off portraits and board while something is shown, or still to be,
/// that a new command would get in the way of. The model's events tell when that changes.
class PlayerMovesInteractionObserver : public Trackable {
public:
    PlayerMovesInteractionModel Model;

    bool CanPlayerInteractWithPortrait() const noexcept { return Model.CanPlayerInteractWithPortrait(); }
    bool CanPlayerInteractWithBoard() const noexcept { return Model.CanPlayerInteractWithBoard(); }

    /// Counts a new action in, from now or from its start, if it is of a kind that closes anything. It is
    /// counted out when it is completed.
    void Watch(FeedbackBattleAction& action);
    /// By the rules. Those that are yet to be seen coming don't count.
    void SetActiveEnemies(int count);

private:
    using Counter = int PlayerMovesInteractionModel::*;

    std::function<void()> Change(Counter counter, int delta);
    void CountEnemies(int unseenDelta);

    int _activeEnemies = 0;
    int _unseenEnemies = 0;
};

}  // namespace Havrel
