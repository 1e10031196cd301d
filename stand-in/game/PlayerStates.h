#pragma once

#include <memory>

#include "stand-in/world/Commands.h"

namespace StandIn {

/// Each part of a player's state is a document of its own: `call.Own<RosterState>()`. This is one as it goes
/// into a response, with what the command has changed so far.
template <class State>
std::shared_ptr<State> Snapshot(Call& call) {
    return std::make_shared<State>(call.Own<State>());
}

/// Gives the caller a character at its first level. Nothing changes for one that they have.
void Recruit(Call& call, std::string_view characterUid);
/// Also counts for quests, where the response can tell of that.
void Recruit(Call& call, BaseResponse& response, std::string_view characterUid);

/// What a new account begins with, and the commands of a session.
void AddPlayerStateCommands(Commands& commands);

}  // namespace StandIn
