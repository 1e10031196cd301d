#pragma once

#include "battle/playback/actions/BattleAction.h"

// Actions made of others. Null ones are left out, and of none comes null.

namespace Havrel {

enum class Completion {
    Soft,    // it is soft-completed once all of its actions are
    Strict,  // it runs until all are completed
};

/// Each starts once the one before is soft-completed.
ActionPtr Sequential(Actions actions, Completion completion = Completion::Soft);
ActionPtr Parallel(Actions actions, Completion completion = Completion::Soft);
/// As far as the furthest of them. The others are left where they are once one is completed.
ActionPtr RaceParallel(Actions actions, Completion completion = Completion::Soft);

// These only watch actions that somebody else plays.
ActionPtr Monitored(Actions actions, Completion completion = Completion::Soft);
ActionPtr RaceMonitored(Actions actions, Completion completion = Completion::Soft);

}  // namespace Havrel
