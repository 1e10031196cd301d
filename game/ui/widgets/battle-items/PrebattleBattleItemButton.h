#pragma once

#include "game/ui/widgets/battle-items/BattleItemButton.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleItem.h"

namespace Ostrel {
class ClipPlayer;
}

namespace Havrel {

/// A slot of the team that is being put together, with as many of its item as one battle takes.
class PrebattleBattleItemButton final : public BattleItemButton {
public:
    static void Build(Builder<PrebattleBattleItemButton>& ui);

    void Initialize(std::shared_ptr<BattleItemModel> model, int slotIndex);
    void ShowAsGuest() const { ShowRestriction("IDS_REST_GUEST_TITLE"); }
    void ShowAsSpecific() const;
    void ShowEditHighlight(bool active) const;
    bool IsButtonHighlighted() const;
    void PlayEquipAnimation() const;
    void UpdateCount() override { ShowAmount(); }

private:
    void OnClick() override;
    void OnLongPress() override { _inspectableBattleItem->OnItemLongPressed(); }
    std::string GetAmountToShow() const override;
    void OnEquipped() const;

    Wired<InspectableItemBattleItem> _inspectableBattleItem;
    Wired<ClipPlayer> _equippingAnimation;
};

}  // namespace Havrel
