/*
 * Declares the floating tooltip for a pass reward, built on a base that places it beside a source
 * rectangle. Show takes what it displays along with the action to run, and the button's handler
 * uses them later.
 */
#pragma once

#include <optional>

#include "data/live-events/RewardObject.h"
#include "data/presentation/tooltips/ItemTooltipAssets.h"
#include "game/shell/tooltips/items/ADynamicFloatingItemTooltip.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/tooltips/ItemTooltipBattlePassInfo.h"

namespace Havrel {

/// The reward of a tier of the pass, with the offer to skip there.
class ItemTooltipPanelBattlePass : public ADynamicFloatingItemTooltip {
public:
    static void Build(Builder<ItemTooltipPanelBattlePass>& ui);

    /// False, and nothing shows, for an unknown resource.
    bool Show(const RewardObject& reward, const IDatabaseService& database, const RectTransform& source,
              ItemTooltipBattlePassInfo info, const ItemTooltipAssets& assets, TooltipDirection direction);
    void ResetState() override;

private:
    // Const although it changes the texts: it works through the wired components and leaves the
    // members themselves as they are.
    void SetItemDescription(const ResourceData& resource, const IDatabaseService& database,
                            const ItemTooltipAssets& assets) const;
    void OnActionButtonPressed() const;

    Wired<RewardComponent> _rewardComponent;
    Wired<TextComponent> _itemName;
    Wired<TextComponent> _itemDescription;
    Wired<TextComponent> _unlockDescription;
    Wired<TextComponent> _valueText;
    Wired<ButtonComponent> _unlockButton;
    // Set by a successful Show and emptied by ResetState. While it is empty, a press of the button
    // does nothing.
    std::optional<ItemTooltipBattlePassInfo> _tooltipInfo;
};

}  // namespace Havrel
