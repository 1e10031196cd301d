#pragma once

#include <memory>
#include <vector>

#include "data/rewards/Reward.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// A header, and a tile for each reward.
class RewardsContentComponent : public UIComponent {
public:
    static void Build(Builder<RewardsContentComponent>& ui);

    void Initialize(std::string_view headerKey, std::vector<Reward> rewards);
    /// Adds to the tiles that are there, one with each frame; all at once while it isn't shown.
    void PopulateRewards(std::vector<Reward> rewards);

    void ResetState() override;

private:
    Routine Fill(std::vector<Reward> rewards);
    void AddTile(const Reward& reward);

    Linked<TextComponent> _headerText;
    Wired<RectTransform> _contentAnchor;
    NotCloned<std::unique_ptr<RetrievableGenericPool<Ref<RewardComponent>>>> _rewardPool;
    NotCloned<std::shared_ptr<Coroutine>> _rewardsRoutine;
};

}  // namespace Havrel
