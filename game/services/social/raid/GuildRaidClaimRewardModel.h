#pragma once

#include <vector>

#include "data/rewards/Reward.h"
#include "game/services/social/raid/GuildRaidBossEventModel.h"

namespace Havrel {

/// What the claim of one tier has brought.
struct GuildRaidClaimRewardModel {
    GuildRaidBossEventModel Raid;
    /// From 0.
    int TierDefeated = 0;
    std::vector<Reward> Rewards;
};

}  // namespace Havrel
