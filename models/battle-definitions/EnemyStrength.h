#pragma once

#include "data/CharacterStatType.h"
#include "models/characters/CharacterStrength.h"

namespace Havrel {

struct BattleDetailsBase;
struct BattleEnemyData;

/// Of the enemies that have nothing of their own.
CharacterStrength GetDefaultEnemyStrength(const BattleDetailsBase& details) noexcept;

/// What counts for the power rating of an enemy, or of the equipment that it carries. Equipment has its own
/// multipliers or the default ones, never those of its bearer.
CharacterStrength GetEnemyStrength(const BattleEnemyData& enemy, bool isEquipment,
                                   const CharacterStrength& defaults) noexcept;

/// By what an enemy, or its equipment, multiplies a stat in a battle. There, equipment without a multiplier
/// of its own takes its bearer's.
double GetStatMultiplier(const BattleDetailsBase& details, CharacterStatType stat,
                         const BattleEnemyData& enemy, bool isEquipment) noexcept;

}  // namespace Havrel
