#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Adds the handlers of every feature.
void AddFeatures(Commands& commands);

}  // namespace StandIn
