#pragma once

#include <functional>

#include "core/routines/Routine.h"

namespace Brannoc {

/// Runs a hook of a view that leaves. What it throws is logged, and ends only the hook: the view is off the
/// stack by then, so nobody else could take it from the screen.
Routine RunLeaveHook(std::function<Routine()> hook);

}  // namespace Brannoc
