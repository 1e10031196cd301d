#pragma once

#include "core/tasks/Task.h"

namespace Brannoc {

/// For work that nobody waits for: `Forget(SaveProfile())`. What it fails with is logged instead of lost.
void Forget(const Task<>& task);

}  // namespace Brannoc
