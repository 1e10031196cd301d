#pragma once

#include <memory>
#include <span>
#include <vector>

#include "game/ui/widgets/characters/GearSlotComponent.h"
#include "models/resources/Equipper.h"

namespace Havrel {

class ResourceModel;

/// The row of marks for the slots of a character or stronghold.
class EquippablesComponent : public UIComponent {
public:
    static void Build(Builder<EquippablesComponent>& ui);

    /// Marks beyond the list stay as they are.
    void SetupGearSlots(std::span<const EquipableSlotStatus> statuses) const;
    /// A slot whose item is neither held nor craftable stays as it is: reset the row first.
    void SetupGearSlots(std::span<const std::shared_ptr<const GearSlot>> slots,
                        const std::vector<bool>& itemsEquipped, int elementLevel,
                        const ResourceModel& resources) const;

    void ResetState() override;

protected:
    explicit EquippablesComponent(EquipmentKind kind) : _kind(kind) {}

private:
    EquipmentKind _kind;
    std::vector<Wired<GearSlotComponent>> _gearSlots;
};

class GearsComponent : public EquippablesComponent {
public:
    GearsComponent() : EquippablesComponent(EquipmentKind::Gear) {}
};

class TechsComponent : public EquippablesComponent {
public:
    TechsComponent() : EquippablesComponent(EquipmentKind::Tech) {}
};

}  // namespace Havrel
