#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/live-events/RewardObject.h"
#include "data/rewards/PotentialRewards.h"

namespace Havrel {

class IDatabaseService;

struct RewardListObject {
    std::vector<RewardObject> Rewards;

    bool IsValid(std::string& error) const;
    void AddRewards(std::span<const RewardObject> rewards) {
        Rewards.insert(Rewards.end(), rewards.begin(), rewards.end());
    }
    /// Summed by resource. Pools, and resources that don't exist, are left out.
    PotentialRewards GetPotentialRewards(const IDatabaseService& database) const;

    static void Fields(auto& self, auto&& field) { field("rewards", self.Rewards); }
};

}  // namespace Havrel
