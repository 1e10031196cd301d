#pragma once

#include <cstdint>
#include <string_view>

#include "data/AbilityType.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

class PlayerInfoModel;
class ResourceModel;
class RosterCharacterModel;
class RosterModel;
struct AbilityData;
struct AbilityLevelCostConfig;
struct CharacterConfig;
struct ResourceData;

/// What the player could do for a character right now: the reasons for a badge.
namespace RosterNotificationHelper {

/// Characters don't outgrow their player, except for the first few levels.
int GetMaxCharacterLevel(const PlayerInfoModel& player, const CharacterConfig& config);
/// In all items that are held.
std::int64_t GetCurrentXp(const ResourceModel& resources);

bool CanUpgradeGearTier(const RosterCharacterModel& character);
bool CanTrain(const RosterCharacterModel& character, const ResourceModel& resources, std::int64_t credits,
              std::int64_t xp, int maxLevel);
bool CanTrain(const RosterCharacterModel& character, const ResourceModel& resources, std::int64_t credits,
              int maxLevel);

/// From that level to the next.
bool CanUpgradeAbility(const ResourceModel& resources, const RosterCharacterModel& character,
                       const AbilityLevelCostConfig& config, const AbilityData* ability, AbilityType type,
                       int level);
bool CanUpgradeGroupBonusAbility(const RosterCharacterModel& character, const ResourceModel& resources,
                                 const RosterModel& roster, const AbilityLevelCostConfig& config,
                                 std::string_view allyUid);

/// A dot each for the power move and the passive. No screen upgrades synergies, so a dot for one would stay.
void UpdateUpgradableAbilityCount(const RosterCharacterModel& character, const ResourceModel& resources,
                                  const AbilityLevelCostConfig& config, InGameNotification& badge);

/// Whether it is gear that a character has an empty slot for.
bool IsGearNeeded(const ResourceModel& resources, const ResourceData& resource);

}  // namespace RosterNotificationHelper

}  // namespace Havrel
