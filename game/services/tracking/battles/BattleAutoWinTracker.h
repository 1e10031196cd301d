#pragma once

#include "game/services/tracking/battles/UpiGameplayEpisodeDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {

namespace BattleAutoWinTracker {

/// Reports a skipped mission: the energy that it took, what it gave, and an episode linked to the latter.
void SendAutoWinTrackerEvent(ItemActionDi2Analytics& itemActions, UpiGameplayEpisodeDi2Analytics& episodes,
                             GameplayEpisode episode, int nbOfAutoWinUsed, int nbOfAutoWinLeft,
                             const AmountsByUid& deltas);

}  // namespace BattleAutoWinTracker

}  // namespace Havrel
