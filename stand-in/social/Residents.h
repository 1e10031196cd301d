#pragma once

#include "stand-in/pvp/Profiles.h"

namespace StandIn {

/// In the arena, of somebody who has no client. He isn't met in duels, and his rank isn't paid.
struct ResidentStanding : PvpStanding {};

/// So that the first player doesn't find the world empty: guilds of people without a client, once for all.
void SettleResidents(Call& call);

}  // namespace StandIn
