/*
 * Runs the item tooltips on two levels: floating panels beside their source, and centred panels
 * over a shade. Each Show method first clears what would clash with it, then fills its own panel.
 * The flag _hasOpenedNoOverlayTooltips remembers that a floating panel was opened, and so decides
 * how much a touch beside a centred panel closes.
 */
#include "game/shell/tooltips/items/ItemTooltipView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

// The shade is added after the floating panels and before the centred ones, which matches the
// order in which they cover each other.
void ItemTooltipView::Build(Builder<ItemTooltipView>& ui) {
    ui.TouchArea("Outside").OnClick(&ItemTooltipView::CloseTooltip);
    const auto content = ui.Hud(SortingLayer::Popups, SortingOrder);
    ui->_multipleItemsPanel = content.Add<ItemTooltipPanelMultiple>("Rewards").Hidden();
    ui->_battlePassItemsPanel = content.Add<ItemTooltipPanelBattlePass>("PassTier").Hidden();
    const auto shade = content.Area("Scrim").Cover(400).On(Surface::Shade).Plays(Fade(0.15f)).Hidden();
    shade.TouchArea("Beside").OnClick(&ItemTooltipView::CloseOverlayTooltips);
    ui->_greyOverlay = shade;
    ui->_basicPanel = content.Add<ItemTooltipPanelBasic>("Item").Hidden();
    ui->_battleItemPanel = content.Add<ItemTooltipPanelBattleItem>("BattleItem").Hidden();
    ui->_canvasGroup = ui;
}

// SetOverlay has to come first, since it hides both centred panels and would hide this one again.
void ItemTooltipView::ShowBasicItem(const ItemSheet& sheet, const IDatabaseService& database) {
    SetOverlay(true);
    _basicPanel->Show(sheet, database);
}

void ItemTooltipView::ShowBattleItem(const BattleItemModel& model, std::int64_t quantity) {
    SetOverlay(true);
    _battleItemPanel->Show(model, quantity);
}

void ItemTooltipView::ShowMultipleRewards(std::span<const RewardObject> rewards,
                                          const IDatabaseService& database, const RectTransform& source,
                                          TooltipDirection direction) {
    BeginFloating();
    if (!_multipleItemsPanel->Show(rewards, database, source, direction)) CloseTooltip();
}

void ItemTooltipView::ShowBattlePassReward(const RewardObject& reward, const IDatabaseService& database,
                                           const RectTransform& source, ItemTooltipBattlePassInfo info,
                                           const ItemTooltipAssets& assets, TooltipDirection direction) {
    BeginFloating();
    if (!_battlePassItemsPanel->Show(reward, database, source, std::move(info), assets, direction))
        CloseTooltip();
}

// With a floating panel below, the shade and the centred panels go and the view stays open.
// Otherwise nothing would be left to look at, and the whole view closes.
void ItemTooltipView::CloseOverlayTooltips() {
    _hasOpenedNoOverlayTooltips ? SetOverlay(false) : CloseTooltip();
}

Routine ItemTooltipView::OnLeaveView() {
    ResetViews();
    return TooltipView::OnLeaveView();
}

// Hides the centred panels for true as well as false, so that one never stays behind another.
void ItemTooltipView::SetOverlay(bool isShown) const {
    _greyOverlay->SetActive(isShown);
    _basicPanel->HideAndReset();
    _battleItemPanel->HideAndReset();
    ActivateCanvasGroup();
}

void ItemTooltipView::ResetViews() {
    SetOverlay(false);
    _multipleItemsPanel->HideAndReset();
    _battlePassItemsPanel->HideAndReset();
    _hasOpenedNoOverlayTooltips = false;
}

// The flag is set after the reset, because ResetViews clears it.
void ItemTooltipView::BeginFloating() {
    ResetViews();
    _hasOpenedNoOverlayTooltips = true;
}

}  // namespace Havrel
