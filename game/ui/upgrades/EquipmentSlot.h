#pragma once

#include "client-kit/assets/LatestLoad.h"
#include "game/ui/widgets/characters/EquippableSlotInstance.h"
#include "models/resources/Equipper.h"

namespace Havrel {

class EquipmentCatalog;
class EquippableItemModel;
class IDatabaseService;
struct EquipableItemResource;

enum class SlotLook {
    Equipped,
    CanEquip,
    MissingLevel,
    Find,
    FindMissingLevel,
    Locked,
    Craftable,
    QuantityMet
};

/// One that the tier doesn't have is locked.
SlotLook GetSlotLook(const Equipper& equipper, std::size_t index, const EquipmentCatalog& items);
/// From 0, which is also that of an item without a rarity.
int GetRarityValue(const EquipableItemResource& item, const IDatabaseService& database);

/// An item of gear or tech, with a mark that says what can be done about it.
class EquipmentSlot : public EquippableSlotInstance {
public:
    static void Build(Builder<EquipmentSlot>& ui);

    SlotLook Look() const noexcept { return _look; }
    /// The item may be null.
    void Show(const EquipableItemResource* item, SlotLook look, const IDatabaseService& database);
    /// For the template: moves the mark to the left.
    void Flip() const;

private:
    Wired<Image> _mark;
    LatestLoad _iconLoad;
    SlotLook _look = SlotLook::Locked;
};

}  // namespace Havrel
