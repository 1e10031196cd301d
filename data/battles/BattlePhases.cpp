/*
 * Reads enemies and bosses out of a battle's phases and makes a placeholder enemy from bare
 * levels. The boss search goes through `GetEnemies`, so phases with presets are covered as well.
 */
#include "data/battles/BattlePhases.h"

#include "core/errors/Errors.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/PhaseEnemies.h"

namespace Havrel {

// The reference points into the phase or its preset, so the phase must outlive its use. A phase
// set to use a preset never falls back to its own enemies: a missing preset throws.
const std::vector<std::shared_ptr<const BattleEnemyData>>& GetEnemies(const PhaseData& phase) {
    if (!phase.UsePhasePresets) return phase.Enemies;
    if (!phase.EnemyPreset)
        throw NullReferenceException("A phase uses an enemy preset that it doesn't have.");
    return phase.EnemyPreset->Enemies;
}

std::vector<std::optional<DataReference>> GetBossCharacterReferences(const BattleData& battle) {
    std::vector<std::optional<DataReference>> bosses;
    for (const auto& phase : battle.PhasesData) {
        for (const auto& enemy : GetEnemies(*phase)) {
            if (enemy->Boss) bosses.push_back(enemy->EnemyCharacterRef);
        }
    }
    return bosses;
}

std::optional<DataReference> GetRaidBossDataReference(const BattleData& battle) {
    // Later phases aren't looked at, even if the first one names no raid boss.
    return battle.PhasesData.empty() ? std::nullopt : battle.PhasesData.front()->RaidBoss;
}

BattleEnemyData NeutralEnemy(int level, int gearTier, int powerMoveAbilityLevel, int passiveAbilityLevel) {
    BattleEnemyData enemy;
    enemy.Level = level;
    enemy.GearTier = gearTier;
    enemy.PowerMoveAbilityLevel = powerMoveAbilityLevel;
    enemy.PassiveAbilityLevel = passiveAbilityLevel;
    // The remaining fields, such as the character, keep their initial values.
    enemy.SpawnTurnCount = 0;
    return enemy;
}

}  // namespace Havrel
