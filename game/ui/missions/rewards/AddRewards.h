#pragma once

#include <span>

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/RewardObject.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

class RewardTiles;

/// A tile for each of a live event's rewards. One whose resource doesn't exist is skipped.
inline void AddRewards(RewardTiles& tiles, std::span<const RewardObject> rewards) {
    for (const RewardObject& reward : rewards) {
        if (const auto resource = reward.Resource.GetData(*RootServices::Get<IDatabaseService>()))
            tiles.Add(resource, reward.Amount);
    }
}

}  // namespace Havrel
