#pragma once

namespace StandIn {

class Commands;

/// The list of opponents, which bots fill up, and the cache of real players that clients keep here.
void AddOpponentCommands(Commands& commands);

}  // namespace StandIn
