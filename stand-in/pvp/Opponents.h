#pragma once

namespace StandIn {

class Call;
class Commands;

/// The list of opponents, which bots fill up, and the cache of real players that clients keep here.
void AddOpponentCommands(Commands& commands);

/// Gives the bots in the caller's list the trophies that tell how strong they are next to him.
void RateBots(Call& call);

}  // namespace StandIn
