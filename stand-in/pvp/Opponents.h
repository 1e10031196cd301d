#pragma once

namespace StandIn {

class Commands;

/// The list of opponents, and the cache of real players from which it is made. Bots fill it up.
void AddOpponentCommands(Commands& commands);

}  // namespace StandIn
