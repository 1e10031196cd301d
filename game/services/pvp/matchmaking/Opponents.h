#pragma once

#include <string_view>
#include <vector>

#include "models/pvp/MatchedOpponentModel.h"

namespace Havrel {

struct MatchmakingState;

/// Those of the list who can be fought: they have a team, and the design knows all of it.
std::vector<MatchedOpponentModel> OfferedOpponents(const MatchmakingState& state, int playerTrophies,
                                                   const Ref<const IDatabaseService>& database);

/// A profile as the matchmaking service delivers it: Base64 of gzip of its JSON. Throws for anything else,
/// and for what is far larger than any profile.
std::shared_ptr<const PvpPlayerProfile> DecodeMatchableProfile(std::string_view data);

}  // namespace Havrel
