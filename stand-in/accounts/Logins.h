#pragma once

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// Logging in by each method, linking and reading credentials. A login by an unknown credential makes an
/// account. The outside services are taken to vouch for whoever has the token that their scripted kits give
/// him.
void AddLoginCommands(Commands& commands);

}  // namespace StandIn
