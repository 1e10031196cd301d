#pragma once

#include "stand-in/world/Call.h"

namespace StandIn {

/// Has the caller hit a tier of his guild's boss, by default the present one. He is credited all of it, also
/// where others have finished that tier while he fought. What it no longer needed hits the present one, too.
void DealRaidDamage(Call& call, int damage, std::optional<int> tier = {});

}  // namespace StandIn
