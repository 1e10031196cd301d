/*
 * Finds the reward record that a mission's content names for one difficulty, and expands it into
 * the list of what a win may bring.
 */
#include "game/ui/missions/rewards/GetCampaignRewards.h"

#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/rewards/Reward.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

std::optional<std::vector<CampaignReward>> GetCampaignRewards(const LivingWorldMissionModel& mission,
                                                              MissionDifficulty difficulty,
                                                              const IDatabaseService& database) {
    const auto content = mission.GetContentForDifficulty(difficulty);
    // A difficulty without content gives no list and writes no log entry, unlike a missing reward
    // record below.
    if (!content) return std::nullopt;
    const auto reward = database.Get<MissionRewardData>(content->RewardId);
    if (!reward) {
        HvLogger::LogHvError("Mission Reward is null for mission " +
                             OrEmpty(mission.MissionData()->FriendlyName));
        return std::nullopt;
    }
    // The flag looks at `Normal` whatever `difficulty` was asked for: once that is won, it is
    // false for the harder ones too.
    return GetPotentialRewardsForCampaign(*reward, database, !mission.IsCompleted(MissionDifficulty::Normal));
}

}  // namespace Havrel
