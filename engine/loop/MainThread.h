#pragma once

#include "core/tasks/SynchronizationContext.h"

namespace Ostrel {

/// What is sent here runs on the main thread, at its point of the next frame. Failures are logged.
QueuedSynchronizationContext& MainThread();

}  // namespace Ostrel
