#pragma once

#include <vector>

#include "core/routines/Routine.h"
#include "game/features/strongholds/tech/GearLevelIndicatorGroup.h"
#include "game/features/strongholds/tech/GearTree.h"
#include "game/features/strongholds/tech/TechBranch.h"
#include "game/features/strongholds/tech/TechNeededSection.h"
#include "models/resources/EquippableItemModel.h"
#include "models/strongholds/StrongholdRosterViewModels.h"

namespace Havrel {

/// The recipe of a slot's item, one level at a time: the selected item above, its components below. It covers
/// its parent.
class TechPanel final : public Component {
public:
    using Item = std::shared_ptr<const EquipableItemResource>;

    static void Build(Builder<TechPanel>& ui);

    Wired<Havrel::TechNeededSection> TechNeededSection;

    /// With the slot's index and the selected item.
    Event<int, Item> OnCraftEquipButtonPressedAction;
    /// With the slot's item and the selected one.
    Event<Item, Item> OnFindButtonPressedAction;
    Event<> Opened;

    void SetModels(const StrongholdRosterViewModels& models) { _models = models; }

    /// False for a slot that asks for nothing. Once it has opened, it walks down to the first part that is
    /// missing and is made of others.
    bool Show(const StrongholdModel& stronghold, int slotIndex);
    void Hide();
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }
    /// After the player's items have changed.
    void UpdateTechTree();

private:
    /// An item on the way from the slot's own to the selected one.
    struct GearWrapper {
        TechBranch::Gear Gear;
        /// Where it stood in its parent's row.
        Vector3 PositionAsComponent;
    };

    const TechBranch::Gear& Selected() const { return _path.back().Gear; }
    EquippableItemState GetGearState(const EquippableItemModel& item) const;
    bool IsComplete(const EquippableItemModel& item) const;
    bool AreComponentsComplete(const EquippableItemModel& item) const;

    void SetStats() const;
    void SetComponents();
    void SetButtons() const;
    void SetupGearNeededSection() const;

    void SelectGear(const TechBranch& branch, bool goesOn);
    void OnUpPressed();
    Routine Fly(GearWrapper item, bool isUp, bool goesOn);
    void AutoFocusLowestComponent();

    void OnTechPanelAnimationFinish();
    void OnMainActionPressed() { OnCraftEquipButtonPressedAction(int(_slotIndex), Item(Selected()->Data())); }
    void OnFindButtonPressed() {
        OnFindButtonPressedAction(Item(_path.front().Gear->Data()), Item(Selected()->Data()));
    }

    Wired<TextComponent> _gearName;
    Wired<Image> _rarityBackground;
    Wired<Image> _rarityGlow;
    Wired<TextComponent> _rarityText;
    Wired<GameObject> _mainGearInfoRoot;
    Wired<TextComponent> _gearDescList;
    Wired<Image> _levelBackground;
    Wired<TextComponent> _levelRequired;
    Wired<TextComponent> _componentName;
    Wired<GearTree> _gearTree;
    Wired<TechBranch> _selectedGearBranch;
    ChildPool<TechBranch> _components;
    Wired<EquipmentSlot> _flyingSlot;
    Wired<GearLevelIndicatorGroup> _levelIndicator;
    Wired<GameObject> _upButton;
    Wired<Button> _mainActionButton;
    Wired<TextComponent> _mainActionButtonText;
    Wired<GameObject> _findButton;

    StrongholdRosterViewModels _models;
    Ref<const StrongholdModel> _strongholdModel;
    int _slotIndex = 0;
    std::vector<GearWrapper> _path;
    NotCloned<std::shared_ptr<Coroutine>> _flight;
    bool _gearTransitioning = false;
};

}  // namespace Havrel
