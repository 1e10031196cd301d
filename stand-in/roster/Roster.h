/*
 * Declares the hooks that register character and stronghold handlers with Commands.
 */
#pragma once

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

void AddCharacterCommands(Commands& commands);
void AddStrongholdCommands(Commands& commands);

}  // namespace StandIn
