#pragma once

#include <optional>
#include <vector>

#include "data/MissionDifficulty.h"
#include "data/rewards/PotentialRewards.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldMissionModel;
struct Reward;

/// What the next win brings: also the rewards of a first one, until the mission is won on `Normal`. None, and
/// reported, when the design has no reward for it.
std::optional<std::vector<CampaignReward>> GetCampaignRewards(const LivingWorldMissionModel& mission,
                                                              MissionDifficulty difficulty,
                                                              const IDatabaseService& database);

}  // namespace Havrel
