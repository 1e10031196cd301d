#pragma once

#include <optional>

#include "battle/playback/actions/BattleAction.h"
#include "core/routines/Routine.h"

// Actions that call something once, step a routine, or wait.

namespace Havrel {

ActionPtr ExecuteAction(std::function<void()> callback);

/// The routine is made when the action starts, and may be empty. Those that it yields run inline.
ActionPtr ExecuteProcess(std::function<Routine()> makeRoutine);
/// For a routine that tells when what follows may begin.
ActionPtr ExecuteProcess(std::function<Routine(std::function<void()> softComplete)> makeRoutine);

/// In game time. Null unless there is any to wait.
ActionPtr DelayAction(float seconds, std::optional<float> softSeconds = {});

}  // namespace Havrel
