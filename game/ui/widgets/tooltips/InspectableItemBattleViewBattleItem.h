#pragma once

#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

namespace Havrel {

/// Opens the tooltip of a battle item within a battle.
class InspectableItemBattleViewBattleItem : public InspectableItemBase {
public:
    BattleItemBattleViewPayload BattleItemPayload;

protected:
    void HandlePress() override {
        if (!BattleItemPayload.BattleItemModel) return;
        Open([this](ITooltipService& tooltips) { return tooltips.ShowBattleItemTooltip(BattleItemPayload); });
    }
};

}  // namespace Havrel
