#pragma once

#include "core/events/Handler.h"

namespace Havrel {

/// In a routine that loads: runs the action at its end, also when the load throws. The bars then answer
/// again, and the cover lifts.
struct AfterLoad {
    const Handler<> Action;
    ~AfterLoad() { Action(); }
};

}  // namespace Havrel
