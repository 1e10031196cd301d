#pragma once

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// Founding, editing, finding and ending guilds, and their chat's keys.
void AddGuildCommands(Commands& commands);
/// Invitations, requests, roles and leaving.
void AddGuildMemberCommands(Commands& commands);
void AddRaidCommands(Commands& commands);
/// What players see of each other, and the price of a rename.
void AddPublicProfileCommands(Commands& commands);

}  // namespace StandIn
