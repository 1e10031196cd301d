#pragma once

#include "stand-in/world/Call.h"

namespace StandIn {

/// Has the caller hit the present tier of his guild's boss. What is more than its health left is lost.
void DealRaidDamage(Call& call, int damage);

}  // namespace StandIn
