/*
 * Fills a battle's payload with the default strength of its enemies. TakeMissionDefaults writes
 * the mission's own values and its cost; FollowPlayersStrength then replaces the levels and scales
 * the modifiers that are already there. So the order of the two calls matters.
 */
#include "models/battle-definitions/TakeMissionDefaults.h"

#include "data/BattleEnemyData.h"
#include "data/battles/PreBattlePayload.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/battle-definitions/MissionStrength.h"
#include "support/text/Numbers.h"

namespace Havrel {

void TakeMissionDefaults(PreBattlePayload& payload, const Mission& mission) {
    const CharacterStrength strength = GetMissionEnemyStrength(mission);
    payload.DefaultEnemyLevel = strength.Level;
    payload.DefaultEnemyGearTier = strength.GearTier;
    payload.DefaultEnemyPowerMoveAbilityLevel = strength.PowerMoveAbilityLevel;
    payload.DefaultEnemyPassiveAbilitylevel = strength.PassiveAbilityLevel;
    payload.DefaultEnemyHpModifier = strength.HpMultiplier;
    payload.DefaultEnemyAttackModifier = strength.AttackMultiplier;
    payload.DefaultEnemyDefenseModifier = strength.DefenseMultiplier;
    payload.BattleCost = mission.BattleCost;
    payload.BattleCostResource =
        ToReference(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign));
}

// Levels are overwritten, but the three modifiers are multiplied in place. They need their base
// values beforehand, and a second call on the same payload would apply the difficulty twice.
void FollowPlayersStrength(PreBattlePayload& payload, const Mission& mission, double difficulty,
                           const BattleEnemyData* average) {
    // Below 1 it would be cut to a level of 0.
    const int factor = mission.EnemyStatMultiplier
                           ? std::max(SaturatingCast<int>(difficulty * *mission.EnemyStatMultiplier), 1)
                           : 1;
    // Without an average, a default-constructed enemy stands in.
    const BattleEnemyData reference = average ? *average : BattleEnemyData();
    // A missing value counts as 1. With a difficulty of 1.5 and a multiplier of 2.5, 3.75 is cut
    // to a factor of 3, so a level of 10 becomes 30 and a missing one 3.
    const auto scaled = [&](std::optional<int> value) {
        return SaturatingCast<int>(static_cast<double>(value.value_or(1)) * factor);
    };
    payload.DefaultEnemyLevel = scaled(reference.Level);
    payload.DefaultEnemyGearTier = scaled(reference.GearTier);
    payload.DefaultEnemyPowerMoveAbilityLevel = scaled(reference.PowerMoveAbilityLevel);
    payload.DefaultEnemyPassiveAbilitylevel = scaled(reference.PassiveAbilityLevel);
    // The modifiers take the difficulty itself, neither cut to a whole number nor kept at 1 or
    // above.
    payload.DefaultEnemyAttackModifier *= difficulty;
    payload.DefaultEnemyHpModifier *= difficulty;
    payload.DefaultEnemyDefenseModifier *= difficulty;
}

}  // namespace Havrel
