#pragma once

#include <map>
#include <string>

#include "tests/app/kit/TestGame.h"

namespace Havrel {

class RosterCharacterModel;
class StrongholdModel;

/// A game whose player has been given what a test of characters or strongholds needs.
class PreparedRoster : public TestGame {
public:
    /// Starts the game anew with those amounts, by friendly name or uid, and a player of that level.
    void Prepare(const std::map<std::string, std::int64_t>& amounts, int playerLevel,
                 const std::function<void(StandIn::Call&)>& more = {});

    /// The first of those that every player begins with.
    RosterCharacterModel& Hero();
    StrongholdModel& Stronghold(std::string_view uid);
    std::int64_t Amount(std::string_view name);

    // All parts of the player's state, as lines to compare.
    std::string OnClient();
    std::string OnServer();
};

}  // namespace Havrel
