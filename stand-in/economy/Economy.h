#pragma once

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// Offers, refreshes of tabs and upgrade offers. What costs real money is refused: there is no store here.
void AddShopCommands(Commands& commands);

void AddUpsellCommands(Commands& commands);

/// Gives each quest a state, and a new one when its day or week is over. Nothing advances them yet.
void AddQuestCommands(Commands& commands);

}  // namespace StandIn
