/*
 * Turns a target level into a choice of items: the stronghold tells how much experience is still
 * missing, and ChooseXpItems picks from the held amounts to cover it.
 */
#include "models/strongholds/StrongholdManagementHelper.h"

#include "data/StrongholdXpResource.h"
#include "models/resources/ResourceModel.h"
#include "models/resources/XpItems.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

ResourceAmounts<StrongholdXpResource> StrongholdManagementHelper::GetResourcesNeededForLevel(
    const ResourceModel& resources, const StrongholdModel& stronghold, int levelToTrainTo) {
    return ChooseXpItems(resources.GetAllResourceAmounts<StrongholdXpResource>(),
                         stronghold.GetXpNeededForLevelFromCurrentXp(levelToTrainTo));
}

}  // namespace Havrel
