#pragma once

#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

namespace Havrel {

/// Opens the tooltip of the kind that its template names.
class InspectableItemBasic : public InspectableItemBase {
public:
    TooltipItem Item = TooltipItem::Coins;

protected:
    void HandlePress() override {
        Open([this](ITooltipService& tooltips) {
            return IsHardCashTooltipItem(Item) ? tooltips.ShowHardcashItemTooltip(Item, ResourceData)
                                               : tooltips.ShowBasicItemTooltip(Item, ResourceData);
        });
    }
};

}  // namespace Havrel
