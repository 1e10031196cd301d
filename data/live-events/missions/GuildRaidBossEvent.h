#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/GuildRaidBossProgressionData.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RewardObject.h"

namespace Havrel {

struct GuildRaidBossProgressionData;
using GuildRaidBossProgressionReference = FimbrelDataReference<GuildRaidBossProgressionData>;

/// For the ranks up to its minimum rank; with -1, for all that no other entry is for.
struct GuildRaidRewardObject {
    std::vector<RewardObject> Rewards;
    int GuildPoints = 0;
    int MinimumRank = 0;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("rewardList", self.Rewards);
        field("guildPoints", self.GuildPoints);
        field("minimumRank", self.MinimumRank);
    }
};

struct GuildRaidTierRewardObject {
    std::vector<GuildRaidRewardObject> RewardsPerRank;

    /// Fails when there are no entries.
    const GuildRaidRewardObject& GetRewardForRank(int rank) const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) { field("rewardsPerRank", self.RewardsPerRank); }
};

struct GuildRaidRewardListObject {
    std::vector<GuildRaidTierRewardObject> RewardsPerTier;

    /// Tiers beyond the list get its last. Fails below 0.
    const GuildRaidTierRewardObject& GetRewardsForTier(int index) const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) { field("rewardsPerTier", self.RewardsPerTier); }
};

/// The boss that guilds fight, and what they get for it. Its last ten minutes are the ramp-down.
struct GuildRaidBossEvent : HvFimbrelEvent {
    Havrel::GuildRaidBossProgressionReference GuildRaidBossProgressionReference;
    std::optional<GuildRaidRewardListObject> RewardList;
    int MaximumEnergy = 0;
    int StartingEnergy = 0;
    int EnergyRefresRateInMinutes = 0;

    /// In milliseconds; negative once it has begun, 0 for an event without an end.
    std::int64_t RampsDownIn() const;
    bool IsInRampDown() const;
    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("raidBoss", self.GuildRaidBossProgressionReference);
        field("rewardList", self.RewardList);
        field("maxEnergy", self.MaximumEnergy);
        field("startingEnergy", self.StartingEnergy);
        field("energyRefreshRateInMinutes", self.EnergyRefresRateInMinutes);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
