#pragma once

#include "engine/objects/Component.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

/// The first few rewards of a source, and a sign where there are more.
class LocatorRewardPanel final : public Component {
public:
    static void Build(Builder<LocatorRewardPanel>& ui);

    void SetRewards(std::span<const MultipliedReward> rewards) const;

private:
    std::vector<Wired<RewardComponent>> _rewardList;
    Wired<GameObject> _andMoreObject;
};

}  // namespace Havrel
