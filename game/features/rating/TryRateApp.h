#pragma once

#include "core/events/Handler.h"

namespace Havrel {

class Context;

/// After a won battle: asks the player to rate the game, if a live event names this mission and the player
/// may be asked. `done` runs once, whichever way it ends.
void TryRateApp(Context& root, Handler<> done);

}  // namespace Havrel
