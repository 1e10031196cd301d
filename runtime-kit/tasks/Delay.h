#pragma once

#include "core/routines/Routine.h"
#include "core/tasks/Task.h"

// Waits of tasks on the main thread. They count the frame loop's time, so tests can step them, and are
// cancelled when the hook goes.

namespace Brannoc {

/// Ends with the routine, which the hook runs.
Task<> RunRoutine(Routine routine);

/// In real seconds, whatever the game's time scale.
Task<> Delay(double seconds);

Task<> DelayOneFrame();

}  // namespace Brannoc
