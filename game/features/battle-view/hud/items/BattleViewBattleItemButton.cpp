#include "game/features/battle-view/hud/items/BattleViewBattleItemButton.h"

#include "data/BattleItemResource.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

void BattleViewBattleItemButton::Build(Builder<BattleViewBattleItemButton>& ui) {
    ui.AsOverlay().Size(Side).Backdrop(Surface::Tile);
    ui->_icon = ui.Icon();
    ui->_amount = ui.Number().Named("Amount").Size(48).Pin(Align::End, Align::End);
    ui->_inspectableBattleItem = ui.Object("Tooltip").With<InspectableItemBattleViewBattleItem>();
    const auto button = ui.With<InteractiveButton>();
    button.Bind(button->ClickEvent, &BattleViewBattleItemButton::OnClick);
    button.Bind(button->LongPressEvent, &BattleViewBattleItemButton::OnLongPress);
}

void BattleViewBattleItemButton::Initialize(BattleItemBattleViewPayload payload, int slotIndex,
                                            Ref<const BattleModel> battle) {
    _battle = std::move(battle);
    _slotIndex = slotIndex;
    const auto& item = payload.BattleItemModel;
    Activate(_icon, item != nullptr);
    Activate(_amount, item != nullptr);
    if (item) _icon->ShowWithImage(SpriteBundledRef(item->Data()->IconSprite));
    _amount->SetText(std::to_string(payload.AmountLeft));
    _inspectableBattleItem->BattleItemPayload = std::move(payload);
}

void BattleViewBattleItemButton::UpdateCount() {
    _amount->SetText(std::to_string(--_inspectableBattleItem->BattleItemPayload.AmountLeft));
}

void BattleViewBattleItemButton::OnClick() {
    const auto& [item, amountLeft] = _inspectableBattleItem->BattleItemPayload;
    if (item && amountLeft > 0 && _battle && !_battle->AutoPlayEnabled) ClickAction(_slotIndex, item.get());
}

}  // namespace Havrel
