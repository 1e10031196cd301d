#pragma once

#include <cstdint>

#include "data/resources/ResourceAmounts.h"

namespace Havrel {

class ResourceModel;
class RosterCharacterModel;
struct XpResource;

/// What it takes to train a character up to a level.
class CharacterManagementHelper {
public:
    /// Every kind of item, with how many of those that are held to spend.
    static ResourceAmounts<XpResource> GetOwnedResourcesNeededForLevel(const ResourceModel& resources,
                                                                       const RosterCharacterModel& character,
                                                                       int levelToTrainTo);
    /// The price on screen: that of the experience in the largest items, whichever are held. The items that
    /// are spent may cost something else.
    static std::int64_t GetCreditCostForLevel(const ResourceModel& resources,
                                              const RosterCharacterModel& character, int levelToTrainTo);
};

}  // namespace Havrel
