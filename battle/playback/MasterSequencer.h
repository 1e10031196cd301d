#pragma once

#include <deque>

#include "battle/playback/actions/BattleAction.h"

namespace Havrel {

/// Plays the root actions. Each starts with the next update.
class MasterSequencer {
public:
    // Null is ignored.
    void AddParallelAction(ActionPtr action);
    /// It waits until those that were queued before it are completed.
    void QueueSequentialAction(ActionPtr action);

    void Update();

    /// Waiting ones included.
    Actions Roots() const;
    bool IsIdle() const noexcept { return _parallel.empty() && _sequential.empty(); }
    /// Those that only finish their animations don't count.
    bool IsAnyActionRunning() const noexcept;
    /// Tiles or enemies have yet to move.
    bool WillContainBlockingAction() const;

private:
    Actions _parallel;
    std::deque<ActionPtr> _sequential;
};

}  // namespace Havrel
