/*
 * Holds the cell that shows one item and reports presses by uid, while its owner builds the tree.
 * The public Branch, Trunk and Components are handles for that owner, which can put child cells
 * under Components. Show has to come before a press or ItemUid means anything, since the uid is
 * empty until then.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/ui/CanvasGroup.h"
#include "game/ui/puppets/effects/BaseMfx.h"
#include "game/ui/upgrades/GearBranchContainer.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class EquippableItemModel;
class IDatabaseService;

/// One item of a recipe, with the lines that lead to it and the room for its own components.
class GearPanelSlot final : public Component {
public:
    static constexpr float Width = 132;

    enum class State { Disabled, Craftable, Ready };

    static void Build(Builder<GearPanelSlot>& ui);

    Wired<GearBranchContainer> Branch;
    /// Leads down to `Components`.
    Wired<Image> Trunk;
    Wired<RectTransform> Components;
    Event<std::string> PressedAction;

    const std::string& ItemUid() const noexcept { return _itemUid; }
    void Show(const EquippableItemModel& item, int neededAmount, State state,
              const IDatabaseService& database);
    void SetSelected(bool isSelected) const { _selection->SetActive(isSelected); }
    void PlayCraftAnimation() const { _craftAnimation->Play(); }

private:
    // Hands over a copy, so a handler that calls Show again doesn't alter the uid it was given.
    void OnPressed() { PressedAction(std::string(_itemUid)); }

    Wired<GameObject> _cell;
    Wired<RewardComponent> _rewardComponent;
    Wired<CanvasGroup> _look;
    Wired<GameObject> _craftableMark;
    Wired<GameObject> _selection;
    Wired<BaseMfx> _craftAnimation;
    std::string _itemUid;
};

}  // namespace Havrel
