#pragma once

#include <cstdint>

#include "models/resources/Equipper.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct EquipableItemResource;
struct ResourceState;

/// What is left of the player's items of one kind while crafting is tried out. It only notes what has been
/// taken, so it costs nothing to set up, and the state stays as it is.
class CraftingSimulationItemResources {
public:
    CraftingSimulationItemResources(const ResourceState& held, EquipmentKind kind)
        : _held(held), _kind(kind) {}

    /// 0 for an item of the other kind.
    std::int64_t GetAmount(const EquipableItemResource& item) const;
    void ChangeAddAmount(const EquipableItemResource& item, std::int64_t amountToAdd);
    void UndoChanges() noexcept { _changes.clear(); }

private:
    const ResourceState& _held;
    EquipmentKind _kind;
    OrderedDictionary<const EquipableItemResource*, std::int64_t> _changes;
};

}  // namespace Havrel
