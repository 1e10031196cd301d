/*
 * Shows one item slot and counts its uses down in the payload held by the tooltip, so button and
 * tooltip share one number; without an item or uses a click does nothing.
 */
#include "game/features/battle-view/hud/items/BattleViewBattleItemButton.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattleViewBattleItemButton::Build(Builder<BattleViewBattleItemButton>& ui) {
    ui.BuildBase<BattleItemButton>();
    ui->_inspectableBattleItem = ui.Object("Tooltip").With<InspectableItemBattleViewBattleItem>();
}

void BattleViewBattleItemButton::Initialize(BattleItemBattleViewPayload payload, int slotIndex) {
    // Copied before the next line moves the model out of the payload.
    _inspectableBattleItem->BattleItemPayload = payload;
    Show(std::move(payload.BattleItemModel), slotIndex);
    if (!_model) _animator->SetTrigger("Button_Empty");
}

void BattleViewBattleItemButton::UpdateCount() {
    if (!_model) return;
    --AmountLeft();
    ShowAmount();
}

void BattleViewBattleItemButton::OnClick() {
    if (_model && AmountLeft() > 0) BattleItemButton::OnClick();
}

}  // namespace Havrel
