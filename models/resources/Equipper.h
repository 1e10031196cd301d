#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "support/collections/Empty.h"

namespace Havrel {

struct GearSlot;

/// The two families of items that fill slots. They are held, crafted and needed in the same way.
enum class EquipmentKind {
    Gear,  // of characters
    Tech   // of strongholds
};

/// How a screen shows a slot.
enum class EquipableSlotStatus { Equiped, ReadyButInsufficientLevel, ReadyToEquiped, Empty };

using GearSlots = std::span<const std::shared_ptr<const GearSlot>>;

/// A character or a stronghold, as far as its slots go. A passing view: it holds nothing.
struct Equipper {
    std::string_view Uid;
    std::string_view FriendlyName;
    int Level;
    GearSlots Slots;  // of its tier; any of them may be null
    const std::vector<bool>& Equipped;

    /// The server leaves out flags that say nothing.
    bool IsEquipped(std::size_t slot) const { return slot < Equipped.size() && Equipped[slot]; }
};

}  // namespace Havrel
