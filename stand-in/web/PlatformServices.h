#pragma once

#include "backend/services/status/StatusStruct.h"
#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// The status service says that all is well, for an adult in the US. `addresses` fills in where the game
/// servers are.
void AddStatusService(Commands& commands, std::function<void(WebServices::StatusStruct&)> addresses);

/// The limits, the account's flags, the manifest of the assets and the opt-out service.
void AddPlatformWebServices(Commands& commands);

}  // namespace StandIn
