#pragma once

#include "data/BattleResults.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// Three for a win without losses, one less for each who has fallen, but at least one. None for a defeat.
int StarsFor(const BattleResults& results);

/// The battles of the map's missions, and those of the tutorial, which lie on no map.
void AddMissionBattles(Commands& commands);

}  // namespace StandIn
