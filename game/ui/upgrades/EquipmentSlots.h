#pragma once

#include <string_view>
#include <vector>

#include "game/ui/puppets/effects/GearMfx.h"
#include "game/ui/upgrades/EquipmentSlot.h"

namespace Havrel {

/// The six slots, "Slot0" to "Slot5", down the left and the right side of a puppet.
class EquipmentSlots : public Component {
public:
    /// Sets one slot up, by its index.
    using SlotSetUp = Handler<int>;

    static void Build(Builder<EquipmentSlots>& ui);
    /// For the template: the tutorial knows each slot by this and its index.
    void SetTutorialIds(std::string_view prefix) const;

    Event<int> SlotPressed;

    int Count() const noexcept { return static_cast<int>(_slots.size()); }
    EquipmentSlot& Slot(int index) const { return *_slots.at(static_cast<std::size_t>(index)); }
    void Setup(int index, const Equipper& equipper, const EquipmentCatalog& items,
               const IDatabaseService& database) const;

    void PlayGearEquip(int index, Handler<> done) const;
    /// Runs down both sides, and has each slot set up as it gets there.
    void PlayTierUp(const SlotSetUp& setUp, Handler<> onPowerScore, Handler<> done);
    void StopEquipEffects() const;

private:
    std::vector<Wired<EquipmentSlot>> _slots;
    std::vector<Wired<GearMfx>> _equipEffects;
    std::vector<Wired<GearMfx>> _tierUpEffects;
    int _sidesPlaying = 0;
};

}  // namespace Havrel
