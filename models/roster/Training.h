#pragma once

#include <cstdint>

#include "models/resources/ResourceModel.h"

namespace Havrel {

class PlayerInfoModel;
class RosterCharacterModel;
class StrongholdModel;

/// What it takes to bring a character or a stronghold to a level. The screen, the check and the request all
/// go by it.
struct TrainingPlan {
    bool Reaches() const noexcept { return XpSpent >= XpNeeded; }

    /// Every kind of item, with how many to spend.
    AmountsByUid Items;
    std::int64_t XpOwned = 0;
    std::int64_t XpSpent = 0;
    int XpNeeded = 0;
    /// In credits. For a level that a character's items don't reach, it is an estimate.
    std::int64_t Price = 0;
};

TrainingPlan PlanTraining(const ResourceModel& resources, const RosterCharacterModel& character, int level);
TrainingPlan PlanTraining(const ResourceModel& resources, const StrongholdModel& stronghold, int level);

/// Nobody outgrows their player, except for the first few levels.
int GetTrainingCap(const PlayerInfoModel& player, int maxLevel);

/// Up to the cap; the present one when the player can afford no other.
int GetAffordableLevel(const ResourceModel& resources, const RosterCharacterModel& character, int cap);
/// The same by the credits alone, whether or not the items reach it.
int GetAffordableLevel(const ResourceModel& resources, const StrongholdModel& stronghold, int cap);

/// Where the items that are chosen for a level would really take them: short of it, or beyond.
int GetLevelReached(const ResourceModel& resources, const RosterCharacterModel& character, int level,
                    int cap);
int GetLevelReached(const ResourceModel& resources, const StrongholdModel& stronghold, int level, int cap);

}  // namespace Havrel
