#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "models/shop/GachaStretchGoalModel.h"

namespace Havrel {

/// One chest: after how many pulls it comes, and its first two rewards.
class GachaStretchGoalSlotInfo final : public Component {
public:
    static void Build(Builder<GachaStretchGoalSlotInfo>& ui);

    void Initialize(const GachaStretchGoalModel& goal, bool isClaimed) const;

private:
    Wired<TextComponent> _stretchGoalAmount;
    Wired<GameObject> _progressBarStepCompletedIcon;
    std::vector<Wired<RewardComponent>> _rewards;
};

}  // namespace Havrel
