#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "data/DataReference.h"

namespace Havrel {

struct BattleData;
struct BattleEnemyData;
struct PhaseData;

/// The enemies of a phase: its own, or those of its preset.
const std::vector<std::shared_ptr<const BattleEnemyData>>& GetEnemies(const PhaseData& phase);

/// The characters of all bosses, phase by phase. One that stands in several places comes several times.
std::vector<std::optional<DataReference>> GetBossCharacterReferences(const BattleData& battle);

/// The raid boss, which comes in the first phase or not at all.
std::optional<DataReference> GetRaidBossDataReference(const BattleData& battle);

/// An enemy that is nobody and nowhere, to take its levels from.
BattleEnemyData NeutralEnemy(int level, int gearTier, int powerMoveAbilityLevel, int passiveAbilityLevel);

}  // namespace Havrel
