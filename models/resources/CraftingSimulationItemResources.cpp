/*
 * Reckons what is left of an item during a trial as the amount held plus the change noted for it.
 * Changes go by the record's address, so taking and asking must use the same record object.
 */
#include "models/resources/CraftingSimulationItemResources.h"

#include "data/EquipableItemResource.h"
#include "data/TechItemResource.h"
#include "data/database/UidOf.h"
#include "data/resources/ResourceAmounts.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

std::int64_t CraftingSimulationItemResources::GetAmount(const EquipableItemResource& item) const {
    if (Is<TechItemResource>(item) != (_kind == EquipmentKind::Tech)) return 0;
    return GetResourceAmount(_held, UidOf(item)) + GetValueOr(_changes, &item, 0);
}

void CraftingSimulationItemResources::ChangeAddAmount(const EquipableItemResource& item,
                                                      std::int64_t amountToAdd) {
    // A zero change leaves no entry behind.
    if (amountToAdd != 0) _changes.GetOrAdd(&item) += amountToAdd;
}

}  // namespace Havrel
