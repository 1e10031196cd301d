#pragma once

#include <cstdint>
#include <memory>

#include "data/live-events/rewards/BattlePassEvent.h"

namespace Havrel {

struct BattlePassEventState;

/// How far the points reach into the tier that is being worked on. On a finished track they may exceed it.
struct TierProgress {
    int Tier = 0;
    std::int64_t Points = 0;
    std::int64_t Required = 0;

    /// 1 for a tier that asks for nothing.
    float Share() const noexcept {
        return Required > 0 ? static_cast<float>(Points) / static_cast<float>(Required) : 1;
    }

    friend bool operator==(const TierProgress&, const TierProgress&) = default;
};

/// Where a player stands on a season's track. Tiers count from 0; one that the track doesn't have is neither
/// claimable nor to be skipped, and one without a state is unclaimed.
struct BattlePassStanding {
    /// Neither is null.
    std::shared_ptr<const BattlePassEvent> Season;
    std::shared_ptr<BattlePassEventState> State;
    /// The amount of the resource, with what was gained before the season.
    std::int64_t PointsOwned = 0;

    const BattlePassObject& Track() const;
    int TierCount() const { return Track().GetTotalTiersCount(); }
    const BattlePassTierObject& Tier(int index) const { return Track().GetTierOrEndlessTierAtIndex(index); }
    /// For that tier and all before it; 0 for the tier -1.
    std::int64_t PointsFor(int index) const {
        return index < 0 ? 0 : Track().GetTotalPointsRequiredForTierIndex(index);
    }

    /// Those gained during the season.
    std::int64_t Points() const;
    /// The same standing as it was, or will be, with so many.
    BattlePassStanding WithPoints(std::int64_t points) const {
        return {Season, State, PointsOwned + points - Points()};
    }

    /// The first tier that isn't reached, or else the last.
    TierProgress Progress() const;
    int CurrentTier() const { return Progress().Tier; }

    bool IsPassActivated() const;
    /// No trial can be bought, nor what the player has; the premium pass includes the basic one.
    bool CanBuy(bool isPremium) const;

    bool IsTierClaimed(int index) const;
    bool IsTierReached(int index) const {
        return index >= 0 && index < TierCount() && Points() >= PointsFor(index);
    }
    bool IsTierClaimable(int index) const;
    int GetTierClaimableCount() const;

    /// How many tiers are paid for to get to that one. 0 for one that is reached already, or endless.
    int TiersToSkip(int index) const;

    /// Whether it is a trial that has no unclaimed tier left.
    bool IsLocalTrialPassCompleted() const;
};

}  // namespace Havrel
