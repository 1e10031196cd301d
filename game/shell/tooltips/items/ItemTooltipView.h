/*
 * Declares the view that owns the four tooltip panels and the shade between them. The two centred
 * panels go through SetOverlay and leave a floating one alone, while the two floating ones go
 * through BeginFloating, which clears everything first. Leaving the view resets all of it.
 */
#pragma once

#include "game/shell/tooltips/TooltipView.h"
#include "game/shell/tooltips/items/ItemTooltipPanelBasic.h"
#include "game/shell/tooltips/items/ItemTooltipPanelBattleItem.h"
#include "game/shell/tooltips/items/ItemTooltipPanelBattlePass.h"
#include "game/shell/tooltips/items/ItemTooltipPanelMultiple.h"

namespace Havrel {

/// Shows a panel in the middle of a dimmed screen, or one that floats, or the first over the second.
class ItemTooltipView : public TooltipView {
public:
    static void Build(Builder<ItemTooltipView>& ui);

    void ShowBasicItem(const ItemSheet& sheet, const IDatabaseService& database);
    void ShowBattleItem(const BattleItemModel& model, std::int64_t quantity);
    void ShowMultipleRewards(std::span<const RewardObject> rewards, const IDatabaseService& database,
                             const RectTransform& source, TooltipDirection direction);
    void ShowBattlePassReward(const RewardObject& reward, const IDatabaseService& database,
                              const RectTransform& source, ItemTooltipBattlePassInfo info,
                              const ItemTooltipAssets& assets, TooltipDirection direction);

    /// A floating panel below stays.
    void CloseOverlayTooltips();
    void CloseTooltip() { Close(); }

    Routine OnLeaveView() override;

private:
    // Touches the shade and the centred panels, and leaves the floating ones and the flag as they
    // are.
    void SetOverlay(bool isShown) const;
    void ResetViews();
    void BeginFloating();

    Wired<GameObject> _greyOverlay;
    Wired<ItemTooltipPanelBasic> _basicPanel;
    Wired<ItemTooltipPanelBattleItem> _battleItemPanel;
    Wired<ItemTooltipPanelMultiple> _multipleItemsPanel;
    Wired<ItemTooltipPanelBattlePass> _battlePassItemsPanel;
    // Set by BeginFloating and cleared by ResetViews. CloseOverlayTooltips reads it to choose
    // between dropping the shade and closing the view.
    bool _hasOpenedNoOverlayTooltips = false;
};

}  // namespace Havrel
