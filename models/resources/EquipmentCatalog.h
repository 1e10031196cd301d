#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "core/life/Ref.h"
#include "models/resources/Equipper.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class MainEquippableItemModel;
class ResourceModel;
struct EquipableItemResource;
struct GearSlot;

/// The slots that "equip all" would fill, and the price of crafting and equipping their items.
struct EquipAllPlan {
    int SlotCount = 0;
    std::int64_t Cost = 0;
};

/// The items of one kind that matter to the player: those in the slots of all that the player owns, and all
/// of their components.
class EquipmentCatalog {
public:
    using Items = OrderedDictionary<std::string, std::shared_ptr<MainEquippableItemModel>>;

    EquipmentCatalog(EquipmentKind kind, const ResourceModel& resources,
                     Ref<const IDatabaseService> database);

    const Items& All() const noexcept { return _items; }
    /// Null for an item that doesn't matter.
    std::shared_ptr<MainEquippableItemModel> Find(std::string_view uid) const;

    /// Items that still matter are carried over with their results.
    void Rebuild(std::span<const Equipper> equippers);
    /// Of the items that are new, or that one of the resources has to do with.
    void SimulateCrafting(std::span<const std::string_view> changedResourceUids);
    void InvalidateAll();
    /// An item is needed for a slot that is empty, or as a component that crafting the item of one takes.
    void ComputeNeeds(std::span<const Equipper> equippers);

    /// Whether the level is reached and the item is held or craftable.
    bool CanEquip(const GearSlot& slot, int level) const;
    /// What one slot takes, held or as a component, the next doesn't get.
    EquipAllPlan PlanEquipAll(const Equipper& equipper,
                              const std::function<int(int slotIndex)>& equipCost) const;

private:
    std::shared_ptr<const EquipableItemResource> FindRecord(std::string_view uid) const;
    const MainEquippableItemModel& CarryOver(
        Items& items, const std::shared_ptr<const EquipableItemResource>& record) const;
    void AddWithComponents(Items& items, std::string_view uid, std::string_view equipperName) const;
    void NoteNeed(std::string_view itemUid, std::string_view equipperUid);

    EquipmentKind _kind;
    const ResourceModel& _resources;
    Ref<const IDatabaseService> _database;
    Items _items;
};

}  // namespace Havrel
