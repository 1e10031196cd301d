#pragma once

#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

namespace Havrel {

/// Opens the tooltip of a battle item that the player owns.
class InspectableItemBattleItem : public InspectableItemBase {
public:
    std::shared_ptr<Havrel::BattleItemModel> BattleItemModel;

protected:
    void HandlePress() override {
        if (BattleItemModel)
            Open([this](ITooltipService& tooltips) {
                return tooltips.ShowBattleItemTooltip(BattleItemModel);
            });
    }
};

}  // namespace Havrel
