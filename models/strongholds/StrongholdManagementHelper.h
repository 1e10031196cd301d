#pragma once

#include "data/resources/ResourceAmounts.h"

namespace Havrel {

class ResourceModel;
class StrongholdModel;
struct StrongholdXpResource;

/// What it takes to train a stronghold up to a level.
class StrongholdManagementHelper {
public:
    /// Every kind of item, with how many of those that are held to spend.
    static ResourceAmounts<StrongholdXpResource> GetResourcesNeededForLevel(const ResourceModel& resources,
                                                                            const StrongholdModel& stronghold,
                                                                            int levelToTrainTo);
};

}  // namespace Havrel
