/*
 * Lays out and fills a panel for a battle item, with its picture, quantity, limit per battle and
 * two descriptions. Show takes the texts from the item's data and from the first level of its
 * ability. A missing ability or level is logged and leaves that paragraph empty, while the rest
 * still shows.
 */
#include "game/shell/tooltips/items/ItemTooltipPanelBattleItem.h"

#include <fmt/core.h>

#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/BattleItemResource.h"
#include "data/SpriteDataRef.h"
#include "data/abilities/AbilityDescriptions.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/BattleItemModel.h"

namespace Havrel {

void ItemTooltipPanelBattleItem::Build(Builder<ItemTooltipPanelBattleItem>& ui) {
    const auto head =
        ui.AsColumn().On(Surface::Panel).Gap(Space::Medium).Width(860).Plays(Pop(0.18f)).Row().Gap(32);
    const auto tile = head.Overlay("Tile").On(Surface::Tile).Size(Theme::TileSize);
    ui->_itemImage = tile.Picture();
    // Pinned to the tile's end corner, so the quantity lies over the picture.
    ui->_quantityText = tile.Number().Named("Owned").Pin(Align::End, Align::End, {-12, 4});
    const auto names = head.Column().Gap(Space::Tiny).Grow();
    ui->_itemName = names.Heading().Named("Name").FontSize(50);
    ui->_maxQuantityText = names.Text().Named("Limit").Tint(Theme::Accent);
    ui.Divider();
    ui->_description = ui.Paragraph();
    ui->_abilityDescription = ui.Paragraph().Named("Ability").Tint(Theme::Text);
}

// The caller chooses the quantity; it isn't read from the model.
void ItemTooltipPanelBattleItem::Show(const BattleItemModel& model, std::int64_t quantityToShow) {
    const BattleItemResource& item = *model.Data();
    _itemName->SetLocalizationKey(item.LocalizationKey.value_or(""));
    // The item's own description is optional, and without a key its paragraph is hidden.
    item.DescriptionKey ? _description->SetLocalizationKey(*item.DescriptionKey) : _description->Hide();
    _quantityText->SetText(quantityToShow);
    // The variable goes in before the key whose text uses it.
    _maxQuantityText->SetVariable("NumMax", item.BattleAmountLimit);
    _maxQuantityText->SetLocalizationKey("IDS_ITEM_TOOL_MAX_DESC");

    const auto ability = model.Ability();
    // Both checks are needed: the ability may be null, and front() on an empty vector is
    // undefined.
    if (ability && !ability->LevelDatas.empty()) {
        // Numbers that only its level gives would otherwise show as their placeholders.
        _abilityDescription->SetVariables(ability->Parameters);
        // Level 0 here goes with LevelDatas.front() below, so the numbers and the text describe
        // the same level.
        _abilityDescription->SetVariables(GetLocalizationParameters(*ability, 0, nullptr));
        _abilityDescription->SetLocalizationKey(ability->LevelDatas.front()->DescriptionKey);
    } else {
        // This branch covers a null ability as well as one without levels, hence the check before
        // its name is read.
        HvLogger::LogError(fmt::format("Missing AbilityLevelData for {}'s ability {}.",
                                       item.FriendlyName.value_or(""),
                                       ability ? ability->NameKey.value_or("") : ""));
        // Clears the text, which could otherwise still describe the item shown before.
        _abilityDescription->SetText("");
    }
    UIComponent::Show();
    _itemImage->ShowWithImage(SpriteBundledRef(item.IconSprite));
}

}  // namespace Havrel
