#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "support/collections/OrderedDictionary.h"

// What a reward may bring, before it has been won.

namespace Havrel {

class IDatabaseService;
struct MissionRewardData;
struct ObjectiveRewardData;
struct ResourceData;

/// The amount of each resource.
using PotentialRewards = OrderedDictionary<std::shared_ptr<const ResourceData>, std::int64_t>;

/// What so many wins bring. The first one ever may bring more. Resources that don't exist are left out.
PotentialRewards GetPotentialRewards(const MissionRewardData& reward, const IDatabaseService& database,
                                     bool firstTime, int nbWins = 1);

struct CampaignReward {
    std::shared_ptr<const ResourceData> Resource;
    std::int64_t Amount = 0;
    bool IsFirstTime = false;
};

/// What one win in the campaign brings, what only the first one does before the rest. Resources that don't
/// exist are reported.
std::vector<CampaignReward> GetPotentialRewardsForCampaign(const MissionRewardData& reward,
                                                           const IDatabaseService& database, bool firstTime);

/// Every resource has to exist.
PotentialRewards GetPotentialRewards(const ObjectiveRewardData& reward, const IDatabaseService& database);

}  // namespace Havrel
