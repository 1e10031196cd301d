#pragma once

#include <memory>

#include "game/ui/upgrades/EquipmentSlot.h"
#include "game/ui/upgrades/GearBranchContainer.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// One item of a recipe, with the lines that tell what is complete around it.
class TechBranch final : public Component {
public:
    using Gear = std::shared_ptr<const EquippableItemModel>;

    struct Links {
        bool IsComplete = false;
        bool ChildrenComplete = false;
        bool LeftComplete = false;
        bool RightComplete = false;
    };

    static void Build(Builder<TechBranch>& ui);

    Event<Ref<TechBranch>> Pressed;

    const Gear& Item() const noexcept { return _gear; }
    EquippableItemState State() const { return _slot->State; }
    EquipmentSlot& Slot() const { return *_slot; }

    void SetGear(Gear gear, EquippableItemState state, Links links, const IDatabaseService& database);
    /// Of so many components. One that has no place is the top, and has no lines above it.
    void SetPlace(std::size_t index, std::size_t count, int neededAmount) const;

private:
    void OnPressed() { Pressed(this); }

    Wired<GearBranchContainer> _topLines;
    Wired<EquipmentSlot> _slot;
    Wired<TextComponent> _amount;
    Wired<Image> _bottomLine;
    Gear _gear;
};

/// Gives a slot the item, and the look of its state.
void ShowInSlot(EquipmentSlot& slot, const EquippableItemModel& item, EquippableItemState state,
                const IDatabaseService& database);

}  // namespace Havrel
