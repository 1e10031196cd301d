#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Matches two players who search at the same time. For an opponent who is offline, the handler that starts
/// the search pushes a `MatchmakingAsynchronousOfflineAnswerReceived` to `ServerKind::Matchmaking`.
void AddMatchmakingCommands(Commands& commands);

}  // namespace StandIn
