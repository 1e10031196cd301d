#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/features/characters/gear/GearPanelSlot.h"
#include "game/features/characters/gear/SlotItems.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "models/roster/RosterViewModels.h"

namespace Havrel {

struct EquipableItemResource;

/// The recipe of a slot's item as a tree, and below it the one of its items that is selected. It covers its
/// parent.
class GearPanel final : public Component {
public:
    using Item = std::shared_ptr<const EquipableItemResource>;

    static void Build(Builder<GearPanel>& ui);

    /// With the uid of the selected item.
    Event<std::string> OnCraftEquipButtonPressedAction;
    /// With the slot's item and the selected one.
    Event<Item, Item> OnFindButtonPressedAction;
    /// The player wants it closed.
    Event<> GearPanelHideAction;
    Event<> Opened;

    void SetRosterViewModels(const RosterViewModels& models) { _models = models; }

    /// Selects the first item that stands in the way of crafting, or else the slot's own.
    void Show(std::shared_ptr<const RosterCharacterModel> character, int slotIndex);
    /// Chooses the selection anew.
    void Refresh();
    void HideWithoutNotify() { GetGameObject()->SetActive(false); }
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }
    void OnGearCrafted() const;

private:
    /// Gives the number of columns that they take.
    int SetCraftingComponents(const EquippableItemModel& parent, const GearPanelSlot& parentCell, int row,
                              bool parentIsOwnedOrCraftable);
    GearPanelSlot& NextCell(RectTransform& parent);
    void SetGearSelected(const std::string& uid);
    void ShowBottomSection(const MainEquippableItemModel& selected) const;
    std::string DescribeBonuses() const;

    void OnMainActionPressed();

    Wired<TextComponent> _rarityText;
    Wired<Image> _rarityBackground;
    Wired<Image> _glowRarity;
    Wired<RectTransform> _tree;
    Wired<GameObject> _notCraftedSection;
    Wired<GameObject> _fullyCraftedSection;
    Wired<RewardComponent> _bottomGear;
    Wired<TextComponent> _gearName;
    Wired<TextComponent> _gearDescList;
    Wired<GameObject> _craftingCostLine;
    Wired<TextComponent> _craftingCost;
    Wired<ButtonComponent> _mainActionButton;

    /// Depth first. Those beyond the count are idle.
    NotCloned<std::vector<Ref<GearPanelSlot>>> _cells;
    std::size_t _cellCount = 0;
    RosterViewModels _models;
    std::shared_ptr<const RosterCharacterModel> _characterModel;
    std::shared_ptr<const MainEquippableItemModel> _mainItem;
    int _slotIndex = 0;
    std::string _selectedGearUid;
};

}  // namespace Havrel
