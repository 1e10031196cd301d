/*
 * Works out what starting a mission costs: the container's own cost if it has one, or else that of
 * the event.
 */
#include "data/live-events/missions/MissionEvent.h"

#include "data/database/UidOf.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// Takes an event or a container, as both have the same cost fields. The type decides which of the
// two references is read.
EntryCost CostOf(const auto& owner) {
    switch (owner.EntryCostType) {
        case EntryCostResourceType::Energy:
            return {UidOf(owner.EntryCostEnergy.Reference()), owner.EntryCostAmount};
        case EntryCostResourceType::Currency:
            return {UidOf(owner.EntryCostCurrency.Reference()), owner.EntryCostAmount};
        default:
            return {};
    }
}

}  // namespace

EntryCost MissionEvent::GetEntryCost(int missionIndex) const {
    const auto& containers = OrEmpty(MissionContainers);
    // An index outside the list, such as -1, isn't an error but leads to the event's cost.
    const bool hasOwnCost = missionIndex >= 0 && missionIndex < std::ssize(containers) &&
                            containers[missionIndex].EntryCostType != EntryCostResourceType::None;
    return hasOwnCost ? CostOf(containers[missionIndex]) : CostOf(*this);
}

}  // namespace Havrel
