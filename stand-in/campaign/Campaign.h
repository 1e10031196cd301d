#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

class Commands;

/// What the map sends beside battles: sectors, wins without a battle, the goals of chapters, and the scanner.
void AddCampaignCommands(Commands& commands);

}  // namespace StandIn
