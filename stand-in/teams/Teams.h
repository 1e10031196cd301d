#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Saves the teams that players put together: by faction and index, or for a battle's restrictions.
void AddTeamCommands(Commands& commands);

}  // namespace StandIn
