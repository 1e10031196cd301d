#pragma once

#include <span>

#include "data/live-events/RewardObject.h"
#include "game/shell/tooltips/items/ADynamicFloatingItemTooltip.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

namespace Havrel {

/// The rewards in a chest. Each can be asked about in turn.
class ItemTooltipPanelMultiple : public ADynamicFloatingItemTooltip {
public:
    static void Build(Builder<ItemTooltipPanelMultiple>& ui);

    /// A reward whose resource is unknown is left out. False when none is left.
    bool Show(std::span<const RewardObject> rewards, const IDatabaseService& database,
              const RectTransform& source, TooltipDirection direction);
    void ResetState() override { _rewards->ResetState(); }

private:
    Wired<RewardsContentComponent> _rewards;
};

}  // namespace Havrel
