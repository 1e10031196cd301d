/*
 * Finds which star goal of a node can be claimed and prepares a goal for display. The goals come
 * from the database once, at construction; what has been claimed arrives later through
 * ApplyStateData. Without progression data there is nothing to claim, and asking for a goal
 * throws.
 */
#include "models/campaign/CampaignNodeProgressionModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/CampaignNodeGoalData.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/CampaignNodeRewardData.h"
#include "data/ResourceData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

CampaignNodeProgressionModel::CampaignNodeProgressionModel(const std::optional<DataReference>& progression,
                                                           Ref<const IDatabaseService> database)
    : _database(std::move(database)), _data(GetData<CampaignNodeProgressionData>(progression, *_database)) {}

int CampaignNodeProgressionModel::GetGoalIndexToClaim(int starsAmount) const {
    if (!_data) return -1;
    // Searches from the last goal down to the first unclaimed one. With goals at 3, 6 and 9 stars,
    // 7 stars and next index 1, goal 2 is out of reach and 1 is returned; with next index 2 the
    // result is -1. The lower bound of 0 keeps a negative state value from leading to a negative
    // index.
    for (int index = static_cast<int>(_data->Goals.size()) - 1; index >= std::max(_nextGoalIndexToClaim, 0);
         --index) {
        if (starsAmount >= _data->Goals[index]->StarAmount) return index;
    }
    return -1;
}

CampaignNodeProgressionModel::Goal CampaignNodeProgressionModel::GetGoalData(int index) const {
    if (!_data) throw IndexOutOfRangeException();
    const auto& goal = *ElementAt(_data->Goals, index);
    if (goal.Rewards.empty()) {
        HvLogger::LogWarning(
            fmt::format("Goal {} of the progression '{}' has no reward.", index, UidOf(*_data)));
        return {goal.StarAmount, 0, nullptr};
    }
    const auto& reward = *goal.Rewards.front();
    const auto resource = GetData<ResourceData>(reward.Resource, *_database);
    // A resource that isn't found costs only the icon; the amount is still shown.
    return {goal.StarAmount, reward.Amount, resource ? resource->IconSprite : nullptr};
}

}  // namespace Havrel
