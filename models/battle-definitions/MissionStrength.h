#pragma once

#include "data/Mission.h"
#include "models/characters/CharacterStrength.h"

namespace Havrel {

/// Of the enemies of a mission. What it leaves open counts as 1, not as the defaults of its battle.
inline CharacterStrength GetMissionEnemyStrength(const Mission& mission) noexcept {
    return {.Level = mission.EnemyLevel.value_or(1),
            .PowerMoveAbilityLevel = mission.EnemyPowerMoveAbilityLevel.value_or(1),
            .PassiveAbilityLevel = mission.EnemyPassiveAbilityLevel.value_or(1),
            .GearTier = mission.EnemyGearTier.value_or(1),
            .HpMultiplier = mission.EnemyHpMultiplier.value_or(1),
            .AttackMultiplier = mission.EnemyAttackMultiplier.value_or(1),
            .DefenseMultiplier = mission.EnemyDefenseMultiplier.value_or(1)};
}

}  // namespace Havrel
