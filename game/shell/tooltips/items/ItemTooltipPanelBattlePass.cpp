/*
 * Fills a floating tooltip for a pass reward and handles its skip button. Show looks up the
 * resource, sets the tile, texts and price, stores the tier's info and hands over to ShowBeside
 * for placement. A press then uses the stored info to call the caller's action with the tier
 * index. ResetState drops that info.
 */
#include "game/shell/tooltips/items/ItemTooltipPanelBattlePass.h"

#include <fmt/core.h>

#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "game/shell/tooltips/items/ItemKinds.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void ItemTooltipPanelBattlePass::Build(Builder<ItemTooltipPanelBattlePass>& ui) {
    // BuildBox also wires the box and arrow that ShowBeside moves, so the content has to be built
    // inside the box it returns.
    const auto box = BuildBox(Builder(ui.Rectangle())).Width(680).Gap(Space::Small);
    const auto head = box.Row().Gap(Space::Medium);
    ui->_rewardComponent = head.Add<RewardComponent>().Size(140);
    ui->_itemName = head.Heading().Named("Name").Grow();
    ui->_itemDescription = box.Paragraph().FontSize(32);
    ui->_unlockDescription = box.Note().Named("Unlock");
    const auto offer = box.Row();
    ui->_valueText = offer.Number().Named("Value").Grow();
    ui->_unlockButton = offer.PositiveButton("Skip", "")
                            .Compact()
                            .OnClick(&ItemTooltipPanelBattlePass::OnActionButtonPressed);
}

bool ItemTooltipPanelBattlePass::Show(const RewardObject& reward, const IDatabaseService& database,
                                      const RectTransform& source, ItemTooltipBattlePassInfo info,
                                      const ItemTooltipAssets& assets, TooltipDirection direction) {
    const auto resource = reward.Resource.GetData(database);
    // Leaves before anything is changed, so a tooltip already filled keeps its content.
    if (!resource) return false;
    // The resource model may not be registered; the tile is then set up with a null resource
    // state.
    const auto held = RootServices::TryGet<ResourceModel>();
    RewardUtil::SetupRewardComponent(*_rewardComponent, resource, reward.Amount, database, {},
                                     held ? held->ResourceState().get() : nullptr);
    _itemName->SetLocalizationKey(resource->LocalizationKey.value_or(""));
    SetItemDescription(*resource, database, assets);
    // TierIndex counts from 0 and the text from 1: index 4 is shown as tier 5.
    _unlockDescription->SetVariable("PassTiers", info.TierIndex + 1);
    _unlockDescription->SetLocalizationKey(info.IsPremium ? "IDS_BP_UNLOCKED_SEASON_PREMIUM_PASS_LEVEL_DESC"
                                                          : "IDS_BP_UNLOCKED_SEASON_PASS_LEVEL_DESC");
    _unlockButton->SetLocalizationKey(info.ButtonText);
    _unlockButton->SetInteractable(true);
    // With 30 held and a cost of 50 this reads "30/50", the 30 in textPenalty. An amount equal to
    // the cost already counts as enough and gets textBonus.
    _valueText->SetText(fmt::format("<style=\"{}\">{}</style>/{}",
                                    info.CurrentCurrencyAmount < info.CostValue ? "textPenalty" : "textBonus",
                                    info.CurrentCurrencyAmount, info.CostValue));
    // The offer is hidden in just one case: a premium reward while premium is still locked.
    const bool canSkip = !info.IsPremium || info.PremiumUnlocked;
    Activate(_valueText, canSkip);
    Activate(_unlockButton, canSkip);
    // Moved from last, since the lines above still read `info`.
    _tooltipInfo = std::move(info);
    // The box is measured here, so its texts and visible parts must be settled before.
    ShowBeside(source, direction);
    return true;
}

// Must run after Show has set the item's name, because it replaces that name for profile portraits
// and for shards of a known character.
void ItemTooltipPanelBattlePass::SetItemDescription(const ResourceData& resource,
                                                    const IDatabaseService& database,
                                                    const ItemTooltipAssets& assets) const {
    const auto item = TooltipItemOf(resource);
    const ItemTooltipAsset* const asset = item ? assets.GetItemTooltipAsset(*item) : nullptr;
    if (!asset) return _itemDescription->SetText("");
    // Battle items use their own description in place of the usage lines shared by the kind.
    if (item == TooltipItem::BattleItem)
        return _itemDescription->SetLocalizationKey(resource.DescriptionKey.value_or(""));
    _itemDescription->SetLocalizedText(UsageText(asset->UsagelLocList));
    if (item == TooltipItem::PlayerProfilePortrait) _itemName->SetLocalizationKey(asset->ItemNameLoc);
    const auto* const shards = RecordCast<CharacterShardResource>(&resource);
    // If the resource isn't a character shard, or its character isn't found, the name set earlier
    // stays.
    if (const auto character = shards ? GetData<CharacterData>(shards->Character, database) : nullptr)
        _itemName->SetLocalizedText(ShardsName(character->NameKey));
}

void ItemTooltipPanelBattlePass::OnActionButtonPressed() const {
    if (!_tooltipInfo || !_tooltipInfo->ActionButtonPressed) return;
    // A copy: the action may close the tooltip.
    const ItemTooltipBattlePassInfo info = *_tooltipInfo;
    // Disabled before the action runs, so a second press can't repeat it. The next successful Show
    // enables the button again.
    _unlockButton->SetInteractable(false);
    info.ActionButtonPressed(info.TierIndex);
}

void ItemTooltipPanelBattlePass::ResetState() {
    _tooltipInfo.reset();
    _rewardComponent->ResetState();
}

}  // namespace Havrel
