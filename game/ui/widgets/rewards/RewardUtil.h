#pragma once

#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class IDatabaseService;
struct ResourceState;

namespace RewardUtil {

/// Gives a tile the resource's icon, frame and tooltip. A title, portrait or frame that is among what is
/// `owned` is marked as a duplicate; without that, none is.
void SetupRewardComponent(RewardComponent& tile, const std::shared_ptr<const ResourceData>& resource,
                          std::int64_t amount, const IDatabaseService& database, RewardMarks marks = {},
                          const ResourceState* owned = nullptr);

}  // namespace RewardUtil

}  // namespace Havrel
