/*
 * Replaces the state of one tier in the running battle pass. It can't add a tier, and it throws
 * before changing anything if no pass runs.
 */
#include "data/live-events/BattlePasses.h"

#include "core/errors/Errors.h"
#include "data/BattlePassEventState.h"
#include "data/BattlePassState.h"
#include "data/EventsState.h"

namespace Havrel {

void UpdateBattlePassTierState(EventsState& events, int tierIndex,
                               std::shared_ptr<BattlePassTierState> tierState) {
    const auto& battlePass = events.BattlePassEventState;
    if (!battlePass || !battlePass->BasicBattlePass) throw NullReferenceException("No battle pass runs.");
    auto& tiers = battlePass->BasicBattlePass->TierStates;
    // With three tiers, 0 to 2 are accepted, while -1 and 3 throw.
    if (tierIndex < 0 || tierIndex >= std::ssize(tiers)) throw IndexOutOfRangeException();
    tiers[tierIndex] = std::move(tierState);
}

}  // namespace Havrel
