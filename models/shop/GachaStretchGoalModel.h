#pragma once

#include <vector>

#include "data/rewards/Reward.h"

namespace Havrel {

/// What the player gets on top after so many summons.
struct GachaStretchGoalModel {
    int AmountRequired = 0;
    std::vector<Reward> Rewards;
};

}  // namespace Havrel
