#pragma once

#include "game/features/characters/gear/SlotItems.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "models/roster/RosterViewModels.h"

namespace Havrel {

/// Stands beside a slot: its item, what that adds, and the one thing to do next.
class GearSlotInfoPanel final : public Component {
public:
    static void Build(Builder<GearSlotInfoPanel>& ui);

    // With the slot's index
    Event<int> ButtonClickedAction;
    Event<int> LabelClickedAction;

    /// For a slot that has an item.
    void Show(const RosterCharacterModel& character, int slotIndex, const RosterViewModels& models,
              const Transform& slot);
    void Hide() { GetGameObject()->SetActive(false); }
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }
    int SlotIndex() const noexcept { return _gearSlotIndex; }

private:
    void ShowNextStep(const RosterCharacterModel& character, const MainEquippableItemModel& item,
                      const ResourceModel& resources) const;
    void OnButtonClicked() { ButtonClickedAction(int(_gearSlotIndex)); }
    void OnLabelClicked() { LabelClickedAction(int(_gearSlotIndex)); }

    Wired<TextComponent> _title;
    Wired<RewardComponent> _rewardComponent;
    Wired<TextComponent> _stats;
    Wired<TextComponent> _topLabelText;
    Wired<TextComponent> _bottomLabelText;
    Wired<GameObject> _alreadyEquippedText;
    Wired<ButtonComponent> _button;
    Wired<GameObject> _lowerButton;
    Wired<GameObject> _leftArrow;
    Wired<GameObject> _rightArrow;
    int _gearSlotIndex = 0;
};

}  // namespace Havrel
