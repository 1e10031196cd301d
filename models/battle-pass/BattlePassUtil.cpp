/*
 * Answers what concerns a season as a whole: which one is active, what its passes and skips cost
 * and how long it lasts. BeginSeason creates the state that BattlePassStanding later reads.
 */
#include "models/battle-pass/BattlePassUtil.h"

#include <algorithm>

#include "data/BattlePassEventState.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "data/EventsState.h"
#include "data/time/TimeUtil.h"
#include "support/collections/Empty.h"

namespace Havrel::BattlePassUtil {

std::shared_ptr<const BattlePassEvent> GetActiveBattlePassEvent(
    std::span<const std::shared_ptr<const BattlePassEvent>> present, const EventsState& events) {
    // The flags must differ: while no trial is completed this finds a trial, afterwards a regular
    // season. Among several that fit, the order of the list decides.
    const auto found = std::ranges::find_if(
        present, [&](const auto& season) { return season->isTrial != events.HasCompletedTrialBattlePass; });
    return found == present.end() ? nullptr : *found;
}

std::shared_ptr<BattlePassEventState> BeginSeason(const BattlePassEvent& season, std::int64_t pointsOwned) {
    const auto state = std::make_shared<BattlePassEventState>();
    state->BattlePassId = season.BattlePassId;
    state->StartTimestamp = TimeUtil::GetUtcUnixTimestampMs();
    state->BasicBattlePass = std::make_shared<BattlePassState>();
    // Points subtracts this amount again, so only what is gained from here on counts.
    state->BasicBattlePass->InitialPoints = pointsOwned;
    // One state per tier, so that an index into the track is also the index into TierStates.
    for (int tier = 0; tier < OrEmpty(season.BasicBattlePass).GetTotalTiersCount(); ++tier)
        state->BasicBattlePass->TierStates.push_back(std::make_shared<BattlePassTierState>());
    return state;
}

// The pointer passes no ownership, so the season has to be kept for as long as the cost is used.
const ShopCostObject* GetBattlePassCost(const BattlePassEvent& season, bool isPremium) {
    const auto& cost = isPremium ? season.PremiumPassCost : OrEmpty(season.BasicBattlePass).Cost;
    return cost ? &*cost : nullptr;
}

const ShopCostObject* GetSkipCost(const BattlePassEvent& season) {
    const auto& costs = season.SkipTierCostList;
    // Only the first entry is considered. If it has no currency reference the result is null,
    // whatever follows it.
    return !costs.empty() && costs.front().CurrencyRessource.Reference() ? &costs.front() : nullptr;
}

// Both values end where the review begins. Remaining isn't clamped: it turns negative once that
// moment has passed.
SeasonTime GetBattlePassTimeRemainingAndDuration(const BattlePassEvent& season) {
    return {season.ReviewBegin() - TimeUtil::GetUtcUnixTimestampMs(),
            season.ReviewBegin() - season.PreviewEnd()};
}

}  // namespace Havrel::BattlePassUtil
