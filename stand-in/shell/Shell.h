#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Levels, titles and portraits.
void AddProfileCommands(Commands& commands);
/// What mails and secret codes give, and the mails that a new player finds.
void AddGiftCommands(Commands& commands);
void AddCalendarCommands(Commands& commands);
void AddInterstitialCommands(Commands& commands);
void AddInviteCommands(Commands& commands);
void AddRatingCommands(Commands& commands);

}  // namespace StandIn
