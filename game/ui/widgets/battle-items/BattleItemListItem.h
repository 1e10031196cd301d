#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleItem.h"

namespace Havrel {

/// An item that the player owns, offered for a slot of the team.
class BattleItemListItem final : public Component {
public:
    static void Build(Builder<BattleItemListItem>& ui);

    /// With the slot that is being edited.
    Event<int, BattleItemModel*> OnClickAction;

    void Initialize(std::shared_ptr<BattleItemModel> model, int slotIndex, bool selected);
    /// Also tells how many of them a battle takes.
    void UpdateCount() const;
    void Reset();

private:
    void OnClick();
    void OnLongPress() const { _inspectableBattleItem->OnItemLongPressed(); }

    Wired<ImageComponent> _image;
    Wired<GameObject> _checkMarkImage;
    Wired<Label> _quantityText;
    Wired<InspectableItemBattleItem> _inspectableBattleItem;
    int _slotIndex = 0;
};

}  // namespace Havrel
