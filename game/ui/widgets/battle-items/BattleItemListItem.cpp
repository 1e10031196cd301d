/*
 * Shows an owned item as a tile with its icon, amount and a check mark if selected. The model is
 * kept in the tooltip component, so clicks, long presses and counts all use the same one.
 * BattleItemSelection resets a tile before its owner fills it.
 */
#include "game/ui/widgets/battle-items/BattleItemListItem.h"

#include <fmt/core.h>

#include "data/BattleItemResource.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"

namespace Havrel {

void BattleItemListItem::Build(Builder<BattleItemListItem>& ui) {
    ui.AsOverlay().Size(Theme::TileSize).Backdrop(Surface::Tile);
    ui->_image = ui.Icon({}, 120);
    ui->_quantityText = ui.Number().Named("Amount").Pin(Align::End, Align::End, {-14, 6});
    ui->_checkMarkImage = ui.Icon("check-circle", IconSize::Small)
                              .Named("Check")
                              .Tint(Theme::Good)
                              .Pin(Align::End, Align::Start);
    ui->_inspectableBattleItem = ui.Object("Tooltip").With<InspectableItemBattleItem>();
    const auto button = ui.With<InteractiveButton>();
    button.Bind(button->ClickEvent, &BattleItemListItem::OnClick);
    button.Bind(button->LongPressEvent, &BattleItemListItem::OnLongPress);
}

void BattleItemListItem::Initialize(std::shared_ptr<BattleItemModel> model, int slotIndex, bool selected) {
    _slotIndex = slotIndex;
    _inspectableBattleItem->BattleItemModel = model;
    // A null model still replaces the old one, but the name, check mark, icon and amount stay as
    // they were.
    if (!model) return;
    GetGameObject()->SetName(model->Uid());
    _checkMarkImage->SetActive(selected);
    if (const auto& icon = model->Data()->IconSprite) _image->ShowWithImage(SpriteBundledRef(icon));
    _quantityText->SetText(std::to_string(model->AmountOwned()));
}

// With 12 owned and a limit of 3 it reads "12/3". Initialize writes only the 12, so this has to
// come after it for the limit to show.
void BattleItemListItem::UpdateCount() const {
    if (const auto& model = _inspectableBattleItem->BattleItemModel)
        _quantityText->SetText(
            fmt::format("{}<size=30>/{}</size>", model->AmountOwned(), model->Data()->BattleAmountLimit));
}

void BattleItemListItem::Reset() {
    _slotIndex = 0;
    _inspectableBattleItem->BattleItemModel = nullptr;
    // Tiles are used again for other items, so the former listeners must not hear of the next
    // one's clicks.
    OnClickAction.Clear();
    _image->HideAndReset();
    _checkMarkImage->SetActive(false);
}

void BattleItemListItem::OnClick() {
    // Whoever hears of it may fill the list anew.
    const auto model = _inspectableBattleItem->BattleItemModel;
    // The slot is passed as a copy, since a listener that resets this tile changes the field.
    OnClickAction(int{_slotIndex}, model.get());
}

}  // namespace Havrel
