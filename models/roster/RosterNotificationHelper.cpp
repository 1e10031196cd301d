/*
 * Answers whether a character can be trained, moved up a gear tier or given a better ability with
 * what the player holds now, and passes the ability answers to a badge. The checks read the
 * character's state, the held resources and the costs, and change none of them. Ability checks of
 * all kinds meet in `CanUpgradeAbility`, which takes the current level and judges the step to the
 * next. Nothing is remembered between calls, so callers ask again after a change.
 */
#include "models/roster/RosterNotificationHelper.h"

#include <algorithm>

#include "data/AbilityLevelCost.h"
#include "data/CharacterShardResource.h"
#include "data/GearItemResource.h"
#include "data/XpResource.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/abilities/AbilityLevels.h"
#include "data/characters/CharacterLimits.h"
#include "data/constants/GameConstants.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/Credits.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/Training.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

namespace RosterNotificationHelper {

int GetMaxCharacterLevel(const PlayerInfoModel& player, const CharacterConfig& config) {
    return GetTrainingCap(player, MaxLevel(config));
}

// Each item counts with its points times its amount: three of 100 points and two of 500 give 1300.
// Holding none gives 0.
std::int64_t GetCurrentXp(const ResourceModel& resources) {
    std::int64_t xp = 0;
    for (const auto& [item, amount] : resources.GetXpResources())
        xp += amount * item->Points;
    return xp;
}

bool CanUpgradeGearTier(const RosterCharacterModel& character) { return character.IsReadyForNextGearTier(); }

bool CanTrain(const RosterCharacterModel& character, const ResourceModel& resources, std::int64_t credits,
              std::int64_t xp, int maxLevel) {
    // The level is compared first, so at the cap neither the XP nor the credit cost of a further
    // level is asked for. With `maxLevel` 10, a character at level 9 can still pass and one at
    // level 10 can't.
    return character.Level() < maxLevel &&
           xp >= character.GetXpNeededForLevelFromCurrentXp(character.Level() + 1) &&
           credits >= character.GetCreditCostForNextTraining(resources);
}

// Sums the held XP anew on each call; a caller that checks many characters can sum it once and use
// the other overload.
bool CanTrain(const RosterCharacterModel& character, const ResourceModel& resources, std::int64_t credits,
              int maxLevel) {
    return CanTrain(character, resources, credits, GetCurrentXp(resources), maxLevel);
}

bool CanUpgradeAbility(const ResourceModel& resources, const RosterCharacterModel& character,
                       const AbilityLevelCostConfig& config, const AbilityData* ability, AbilityType type,
                       int level) {
    // The next level has to exist before its cost is looked up. A null ability counts as one that
    // can't be upgraded.
    if (!ability || !IsAbilityLevelDataExists(*ability, level + 1)) return false;
    // Costs are filed under the level to be reached: going from 3 to 4 reads the cost of 4.
    const AbilityLevelCost& cost = GetAbilityLevelCost(config, type, level + 1);
    if (character.Level() < cost.LevelRequirement) return false;
    // A passive is judged by the character's own shards and returns here, so elements and credits
    // play no part. At `MaxPassiveAbilityLevel` the answer is no, even if data for a further level
    // exists.
    if (type == AbilityType::Passive) {
        const auto shards = resources.TryGetCharacterShards(character.Uid());
        return shards && shards->second >= cost.CharacterShardCost &&
               level != GameConstants::MaxPassiveAbilityLevel;
    }
    // An empty uid means that the cost names no element, which leaves the credits to decide.
    const std::string& element = cost.ElementType.Uid;
    if (!element.empty() && resources.GetResourceAmount(element) < cost.ElementCost) return false;
    return GetCredits(resources) >= cost.CreditCost;
}

// The ally has to be recruited, and the roster is searched without adding to it. An ally without a
// stored synergy level counts as level 0, so the check is for level 1; one that the character has
// no synergy with gives a null ability and thus false.
bool CanUpgradeGroupBonusAbility(const RosterCharacterModel& character, const ResourceModel& resources,
                                 const RosterModel& roster, const AbilityLevelCostConfig& config,
                                 std::string_view allyUid) {
    const auto* const ally = roster.CharacterModels().Find(allyUid);
    if (!ally || !(*ally)->IsRecruited()) return false;
    const auto ability = character.Data()->CharacterSynergyAbilities().TryGet(allyUid).value_or(nullptr);
    const int level =
        character.RemoteCharacterState()->CharacterSynergyAbilityLevels.TryGet(allyUid).value_or(0);
    return CanUpgradeAbility(resources, character, config, ability.get(), AbilityType::Synergy, level);
}

void UpdateUpgradableAbilityCount(const RosterCharacterModel& character, const ResourceModel& resources,
                                  const AbilityLevelCostConfig& config, InGameNotification& badge) {
    // Both answers are added to `badge`, which isn't cleared here, so it may already carry
    // notifications from elsewhere.
    const CharacterState& state = *character.RemoteCharacterState();
    badge.AddDefaultNotifications(CanUpgradeAbility(resources, character, config,
                                                    character.Data()->PowerMoveAbility().get(),
                                                    AbilityType::PowerMove, state.PowerMoveAbilityLevel));
    badge.AddDefaultNotifications(CanUpgradeAbility(resources, character, config,
                                                    character.Data()->PassiveAbility().get(),
                                                    AbilityType::Passive, state.PassiveAbilityLevel));
}

bool IsGearNeeded(const ResourceModel& resources, const ResourceData& resource) {
    // Other kinds of resource leave before the lookup, which is made among gear alone.
    if (!RecordCast<GearItemResource>(&resource)) return false;
    const auto item = resources.GetMainEquipableItemModel(EquipmentKind::Gear, OrEmpty(resource.Uid));
    return item && !item->EquippersNeedingThisItem.empty();
}

}  // namespace RosterNotificationHelper

}  // namespace Havrel
