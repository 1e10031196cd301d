#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleViewBattleItem.h"

namespace Havrel {

class BattleModel;

/// One of the items that the team has brought, with the uses that are left.
class BattleViewBattleItemButton final : public Component {
public:
    static constexpr int SlotCount = 4;
    static constexpr float Side = 112;

    static void Build(Builder<BattleViewBattleItemButton>& ui);

    NotCloned<Event<int, BattleItemModel*>> ClickAction;

    /// Without an item the slot is empty.
    void Initialize(BattleItemBattleViewPayload payload, int slotIndex, Ref<const BattleModel> battle);
    /// One use less.
    void UpdateCount();

private:
    void OnClick();
    void OnLongPress() { _inspectableBattleItem->OnItemLongPressed(); }

    Wired<ImageComponent> _icon;
    Wired<Label> _amount;
    Wired<InspectableItemBattleViewBattleItem> _inspectableBattleItem;
    Ref<const BattleModel> _battle;
    int _slotIndex = 0;
};

}  // namespace Havrel
