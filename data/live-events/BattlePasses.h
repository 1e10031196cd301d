#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

struct BattlePassTierState;
struct EventsState;

/// Replaces what is known of a tier, counted from 0, of the battle pass that runs. There has to be one.
void UpdateBattlePassTierState(EventsState& events, int tierIndex,
                               std::shared_ptr<BattlePassTierState> tierState);

}  // namespace Havrel
