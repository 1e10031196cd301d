/*
 * Builds a fixed row of slot marks and sets each to equipped, ready or empty. One overload copies
 * statuses worked out elsewhere; the other works them out from the slots, the equipped flags and
 * what the resources hold. Both match marks to input by position, and the _kind given by the
 * subclass decides which items are looked up.
 */
#include "game/ui/widgets/characters/EquippablesComponent.h"

#include "data/GearSlot.h"
#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

void EquippablesComponent::Build(Builder<EquippablesComponent>& ui) {
    ui.AsRow().Gap(2).Centered();
    for (int i = 0; i < GameConstants::GearSlotsNumber; ++i)
        ui->_gearSlots.push_back(ui.Add<GearSlotComponent>("Slot"));
}

void EquippablesComponent::SetupGearSlots(std::span<const EquipableSlotStatus> statuses) const {
    // Stops at the shorter of the two, so a list that is too long or too short is never read past
    // its end.
    for (std::size_t i = 0; i < std::min(_gearSlots.size(), statuses.size()); ++i) {
        switch (statuses[i]) {
            case EquipableSlotStatus::Equiped:
                _gearSlots[i]->SetEquipped();
                break;
            case EquipableSlotStatus::ReadyButInsufficientLevel:
                _gearSlots[i]->SetReady(false);
                break;
            case EquipableSlotStatus::ReadyToEquiped:
                _gearSlots[i]->SetReady(true);
                break;
            case EquipableSlotStatus::Empty:
                _gearSlots[i]->SetEmpty();
                break;
        }
    }
}

void EquippablesComponent::SetupGearSlots(std::span<const std::shared_ptr<const GearSlot>> slots,
                                          const std::vector<bool>& itemsEquipped, int elementLevel,
                                          const ResourceModel& resources) const {
    for (std::size_t i = 0; i < std::min({_gearSlots.size(), slots.size(), itemsEquipped.size()}); ++i) {
        // Equipped wins over everything else, so neither the item nor the level is looked at for
        // such a slot.
        if (itemsEquipped[i]) {
            _gearSlots[i]->SetEquipped();
        } else if (slots[i] && slots[i]->GearItem) {
            const auto item = resources.GetMainEquipableItemModel(_kind, slots[i]->GearItem->Uid);
            // Holding none is enough if the item can be crafted. The level only picks the colour
            // of the plus: with a required level of 10, an element at 10 is ready and one at 9 is
            // not.
            if (item && (item->GetOwnedAmount() > 0 || item->IsItemCraftable()))
                _gearSlots[i]->SetReady(elementLevel >= slots[i]->RequiredLevel);
        }
    }
}

void EquippablesComponent::ResetState() {
    for (const auto& slot : _gearSlots)
        slot->ResetState();
}

}  // namespace Havrel
