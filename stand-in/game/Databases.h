#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Serves the design records of the content, each class as a database with a hash that changes with it.
void AddDatabaseCommands(Commands& commands);

}  // namespace StandIn
