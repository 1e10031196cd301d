#pragma once

#include "core/routines/Routine.h"

// What a restart does away with, beside the root.

namespace Havrel {

/// Closes every view and popup, and lets go of those that are kept for later.
Routine ClearViews();

/// All that outlives scene loads, but for the hook and what belongs to libraries.
void DestroyLastingObjects();

}  // namespace Havrel
