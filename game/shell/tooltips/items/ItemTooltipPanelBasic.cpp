/*
 * Lays out and fills a panel that describes an item from a ready-made ItemSheet. The database is
 * needed just to choose the frame of the reward tile. Show resets the tile, fills the parts, hides
 * the lines without content and then makes the panel visible.
 */
#include "game/shell/tooltips/items/ItemTooltipPanelBasic.h"

#include <fmt/core.h>

#include "data/RewardConfig.h"
#include "data/database/IDatabaseService.h"
#include "data/rewards/RewardFrames.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ItemTooltipPanelBasic::Build(Builder<ItemTooltipPanelBasic>& ui) {
    const auto head =
        ui.AsColumn().On(Surface::Panel).Gap(Space::Medium).Width(860).Plays(Pop(0.18f)).Row().Gap(32);
    ui->_rewardComponent = head.Add<RewardComponent>();
    ui->_rewardComponent->SetInteractable(false);
    const auto names = head.Column().Gap(Space::Tiny).Grow();
    ui->_itemName = names.Heading().Named("Name").FontSize(50);
    ui->_quantityText = names.Text().Named("Owned").Tint(Theme::Accent);
    ui.Divider();
    ui->_usedToText = ui.Paragraph().Named("Usage");
}

void ItemTooltipPanelBasic::Show(const ItemSheet& sheet, const IDatabaseService& database) {
    ResetState();
    _itemName->SetLocalizedText(sheet.Name);
    _rewardComponent->SetReward(sheet.Icon);
    _rewardComponent->SetFrame(
        RewardFrames(*database.GetConfig<RewardConfig>()).GetRewardFrame(sheet.Resource.get(), database));
    _usedToText->SetLocalizedText(sheet.Usage);
    // This tests whether a count is given, not its value: an owned count of 0 is still shown.
    if (sheet.Owned)
        _quantityText->SetLocalizedText(fmt::format("loc:IDS_GLOBAL_OWNED_TITLE {}", *sheet.Owned));
    Activate(_usedToText, !sheet.Usage.empty());
    // Without a count the text keeps its earlier content, so the line has to be hidden.
    Activate(_quantityText, sheet.Owned.has_value());
    UIComponent::Show();
}

}  // namespace Havrel
