#pragma once

#include "game/ui/widgets/battle-items/BattleItemButton.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleViewBattleItem.h"

namespace Havrel {

/// One of the items that the team has brought, with the uses that are left.
class BattleViewBattleItemButton final : public BattleItemButton {
public:
    static constexpr int SlotCount = 4;

    static void Build(Builder<BattleViewBattleItemButton>& ui);

    /// Without an item the slot is empty.
    void Initialize(BattleItemBattleViewPayload payload, int slotIndex);
    /// One use less.
    void UpdateCount() override;

private:
    void OnClick() override;
    void OnLongPress() override { _inspectableBattleItem->OnItemLongPressed(); }
    std::string GetAmountToShow() const override { return std::to_string(AmountLeft()); }
    std::int64_t& AmountLeft() const { return _inspectableBattleItem->BattleItemPayload.AmountLeft; }

    Wired<InspectableItemBattleViewBattleItem> _inspectableBattleItem;
};

}  // namespace Havrel
