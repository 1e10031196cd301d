#pragma once

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// Offers, refreshes of tabs and upgrade offers. What costs real money is refused: there is no store here.
void AddShopCommands(Commands& commands);

void AddUpsellCommands(Commands& commands);
/// Summons with their guarantees, and their chests.
void AddSummonCommands(Commands& commands);

}  // namespace StandIn
