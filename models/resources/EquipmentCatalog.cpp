/*
 * Keeps one shared model for each gear or tech item that slots ask for, components included, and
 * works out what can be crafted, needed and equipped. Rebuild settles which items there are,
 * SimulateCrafting fills in their results, and ComputeNeeds, CanEquip and PlanEquipAll read those.
 * So a rebuild has to be followed by a simulation before the readers can tell anything about new
 * items.
 */
#include "models/resources/EquipmentCatalog.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/EquipableItemResource.h"
#include "data/GearItemResource.h"
#include "data/GearSlot.h"
#include "data/TechItemResource.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "models/resources/CraftingSimulationItemResources.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {

EquipmentCatalog::EquipmentCatalog(EquipmentKind kind, const ResourceModel& resources,
                                   Ref<const IDatabaseService> database)
    : _kind(kind), _resources(resources), _database(std::move(database)) {}

std::shared_ptr<MainEquippableItemModel> EquipmentCatalog::Find(std::string_view uid) const {
    return GetValueOrDefault(_items, uid);
}

// Fills a separate map while _items still holds the earlier models, because CarryOver looks them
// up there. Models that no slot leads to any more drop out with the final move.
void EquipmentCatalog::Rebuild(std::span<const Equipper> equippers) {
    Items items;
    for (const Equipper& equipper : equippers) {
        for (const auto& slot : equipper.Slots) {
            if (slot) {
                AddWithComponents(items, UidOf(slot->GearItem), equipper.FriendlyName);
            } else if (_kind == EquipmentKind::Tech) {
                HvLogger::LogWarning(
                    fmt::format("Equipable slot empty for stronghold {}", equipper.FriendlyName));
            }
        }
    }
    _items = std::move(items);
}

void EquipmentCatalog::AddWithComponents(Items& items, std::string_view uid,
                                         std::string_view equipperName) const {
    if (items.Contains(uid)) return;
    const auto record = FindRecord(uid);
    if (!record) {
        HvLogger::LogError(
            fmt::format("Equipable item with uid {} set to {} does not exist.", uid, equipperName));
        return;
    }
    try {
        // Totals has its uids from the item's construction on and covers all depths of the recipe,
        // so one loop finds the components without recursion. The model is held by pointer, so
        // adding to items doesn't disturb the reference.
        for (const auto& [componentUid, total] : CarryOver(items, record).Totals()) {
            if (items.Contains(componentUid)) continue;
            if (const auto component = FindRecord(componentUid)) {
                CarryOver(items, component);
            } else {
                HvLogger::LogError(
                    fmt::format("Equipable item with uid {} which is a component of {} does not exist.",
                                componentUid, OrEmpty(record->FriendlyName)));
            }
        }
    } catch (const InvalidDataException& failure) {
        // Its recipe makes no sense. That must not keep everybody out whose hero has a slot for it.
        HvLogger::LogException(failure);
    }
}

std::shared_ptr<const EquipableItemResource> EquipmentCatalog::FindRecord(std::string_view uid) const {
    if (_kind == EquipmentKind::Tech) return _database->Get<TechItemResource>(uid);
    return _database->Get<GearItemResource>(uid);
}

const MainEquippableItemModel& EquipmentCatalog::CarryOver(
    Items& items, const std::shared_ptr<const EquipableItemResource>& record) const {
    auto item = Find(UidOf(*record));
    // A new model starts out of date, so the next SimulateCrafting takes it up even if no resource
    // has changed.
    if (!item) item = std::make_shared<MainEquippableItemModel>(record, _kind, &_resources, _database);
    return *items.Add(UidOf(*record), std::move(item));
}

void EquipmentCatalog::SimulateCrafting(std::span<const std::string_view> changedResourceUids) {
    CraftingSimulationItemResources stock(*_resources.ResourceState(), _kind);
    for (const auto& [uid, item] : _items) {
        item->SimulateCrafting(stock, changedResourceUids);
        // Each item is tried against the full holdings: with one component held, two items that
        // take one of it both come out craftable.
        stock.UndoChanges();
    }
}

void EquipmentCatalog::InvalidateAll() {
    for (const auto& [uid, item] : _items)
        item->Invalidate();
}

// Reads the totals of the last simulation, so simulate first. An item that is held but not yet
// equipped still counts as needed.
void EquipmentCatalog::ComputeNeeds(std::span<const Equipper> equippers) {
    for (const auto& [uid, item] : _items)
        item->EquippersNeedingThisItem.clear();

    for (const Equipper& equipper : equippers) {
        for (std::size_t index = 0; index < equipper.Slots.size(); ++index) {
            const auto& slot = equipper.Slots[index];
            const auto* item =
                slot && !equipper.IsEquipped(index) ? _items.FindObject(UidOf(slot->GearItem)) : nullptr;
            if (!item) continue;
            NoteNeed(item->Uid(), equipper.Uid);
            for (const auto& [component, total] : item->Totals()) {
                // Both stay 0 when the stock already covered the item above, as then nothing was
                // asked of this component.
                if (total.CraftingAmountTotal > 0 || total.MissingAmountTotal > 0)
                    NoteNeed(component, equipper.Uid);
            }
        }
    }
}

void EquipmentCatalog::NoteNeed(std::string_view itemUid, std::string_view equipperUid) {
    auto* item = _items.FindObject(itemUid);
    if (!item) return;
    // They come one after the other, so a repeat can only be the last.
    auto& needing = item->EquippersNeedingThisItem;
    if (needing.empty() || needing.back() != equipperUid) needing.emplace_back(equipperUid);
}

// Looks at this slot alone, at neither the price nor what other slots take; PlanEquipAll sorts out
// the sharing.
bool EquipmentCatalog::CanEquip(const GearSlot& slot, int level) const {
    const auto* item = _items.FindObject(UidOf(slot.GearItem));
    return item && level >= slot.RequiredLevel && (item->GetOwnedAmount() > 0 || item->IsItemCraftable());
}

EquipAllPlan EquipmentCatalog::PlanEquipAll(const Equipper& equipper,
                                            const std::function<int(int slotIndex)>& equipCost) const {
    EquipAllPlan plan;
    CraftingSimulationItemResources stock(*_resources.ResourceState(), _kind);
    for (std::size_t index = 0; index < equipper.Slots.size(); ++index) {
        const auto& slot = equipper.Slots[index];
        if (!slot || equipper.IsEquipped(index) || !CanEquip(*slot, equipper.Level)) continue;

        const auto& item = _items[UidOf(slot->GearItem)];
        // With one held and two slots asking for it, the first takes it and the second has to
        // craft.
        if (stock.GetAmount(*item->Data()) >= 1) {
            stock.ChangeAddAmount(*item->Data(), -1);
        } else {
            // An attempt that fails must leave its components to the slots after it.
            CraftingSimulationItemResources trial = stock;
            // The test for components must stay: for an item without any,
            // SimulateCraftingForEquipAll goes by the amount owned and would grant again one that
            // an earlier slot has used up.
            if (item->GetComponents().empty() || !item->SimulateCraftingForEquipAll(trial)) continue;
            // A stock holds a reference and can't be assigned, so the attempt that worked is run
            // again on the real one.
            item->SimulateCraftingForEquipAll(stock);
            plan.Cost += item->GetCraftingCost();
        }
        plan.Cost += equipCost(static_cast<int>(index));
        ++plan.SlotCount;
    }
    return plan;
}

}  // namespace Havrel
