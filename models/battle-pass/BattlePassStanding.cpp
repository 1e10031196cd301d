/*
 * Derives a player's standing on a season's track from the points owned and the saved state.
 * Nothing is cached: Points feeds Progress and the reached check, and the questions about claiming
 * and skipping build on those, so a change to the state shows at the next call.
 */
#include "models/battle-pass/BattlePassStanding.h"

#include <algorithm>

#include "data/BattlePassEventState.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// A player without a saved track is read as one with a default state. It is static because a
// reference to it is returned.
const BattlePassState& TrackStateOf(const BattlePassEventState& state) {
    static const BattlePassState untouched;
    return state.BasicBattlePass ? *state.BasicBattlePass : untouched;
}

bool IsClaimed(const std::shared_ptr<BattlePassTierState>& tier) {
    return tier && tier->TierStateType == BattlePassTierStateType::Claimed;
}

}  // namespace

const BattlePassObject& BattlePassStanding::Track() const { return OrEmpty(Season->BasicBattlePass); }

// With 500 owned, 120 of them from before the season, and 30 extra, the result is 410.
std::int64_t BattlePassStanding::Points() const {
    const BattlePassState& state = TrackStateOf(*State);
    return PointsOwned - state.InitialPoints + state.ExtraPoints;
}

// Pays for one tier after another. With 250 points and tiers of 100 and 200, the first leaves 150,
// which gives tier 1 with 150 of 200. The last tier ends the loop even when the points exceed it.
TierProgress BattlePassStanding::Progress() const {
    std::int64_t left = Points();
    for (int index = 0; index < TierCount(); ++index) {
        const std::int64_t required = Tier(index).PointsRequired;
        if (left < required || index == TierCount() - 1) return {index, left, required};
        left -= required;
    }
    return {};
}

bool BattlePassStanding::IsPassActivated() const {
    return State->IsPremiumBought || TrackStateOf(*State).IsBought;
}

// An owned basic pass rules out only another basic one; the premium pass can still be bought.
bool BattlePassStanding::CanBuy(bool isPremium) const {
    return !Season->isTrial && !(isPremium ? State->IsPremiumBought : IsPassActivated());
}

bool BattlePassStanding::IsTierClaimed(int index) const {
    const auto& tiers = TrackStateOf(*State).TierStates;
    return index >= 0 && index < std::ssize(tiers) && IsClaimed(tiers[index]);
}

// The reached check comes first, as it also keeps Tier from being asked for an index outside the
// track.
bool BattlePassStanding::IsTierClaimable(int index) const {
    return IsTierReached(index) && !IsTierClaimed(index) && (Tier(index).IsFree || IsPassActivated());
}

int BattlePassStanding::GetTierClaimableCount() const {
    int count = 0;
    for (int index = 0; IsTierReached(index); ++index)
        count += IsTierClaimable(index);
    return count;
}

int BattlePassStanding::TiersToSkip(int index) const {
    if (index < 0 || index >= std::ssize(Track().TierList) || IsTierReached(index)) return 0;
    // The current tier is paid for as well: from tier 2 to tier 4 it is 4 - 2 + 1 = 3.
    return index - CurrentTier() + 1;
}

bool BattlePassStanding::IsLocalTrialPassCompleted() const {
    return Season->isTrial && std::ranges::all_of(TrackStateOf(*State).TierStates, IsClaimed);
}

}  // namespace Havrel
