#include "models/battle-definitions/TakeMissionDefaults.h"

#include "data/battles/PreBattlePayload.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/battle-definitions/MissionStrength.h"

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

}  // namespace Havrel
