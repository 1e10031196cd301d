#pragma once

#include <source_location>

#include "core/tasks/Task.h"

namespace Brannoc {

/// For work that nobody waits for: `Forget(SaveProfile())`. What it fails with is logged instead of lost. For
/// work that is cancelled already, the log tells who has handed it over.
void Forget(const Task<>& task, std::source_location caller = std::source_location::current());

/// For work that the player has just pressed for: his button can't be used until it has ended.
void KeepPressed(const Task<>& task, std::source_location caller = std::source_location::current());

}  // namespace Brannoc
