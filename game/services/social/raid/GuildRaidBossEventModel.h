#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "data/RaidBossResult.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;

/// One raid, and what a guild has reached in it.
struct GuildRaidBossEventModel {
    bool IsActive() const { return Event->IsInThe(Temporality::Present); }
    // Of the tier that the guild has reached. None once all are beaten.
    std::optional<int> TierHealth(const IDatabaseService& database) const;
    std::optional<int> HealthLeft(const IDatabaseService& database) const;
    /// Null for an event without rewards.
    const GuildRaidTierRewardObject* RewardsForTier(int tier) const;
    /// Adds what each member has earned with the tiers that have been defeated.
    void AddGuildPoints(OrderedDictionary<std::int64_t, int>& points) const;

    std::shared_ptr<const GuildRaidBossEvent> Event;
    std::shared_ptr<const RaidBossResult> Result;
};

}  // namespace Havrel
