#include "data/stats/CharacterStats.h"

#include "data/BaseCharacterStat.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/formulas/Curves.h"

namespace Havrel {

double GetBaseStatWithModifier(const BaseCharacterStat& stat) noexcept { return stat.Base * stat.Modifier; }

double GetLevelStatMultiplier(const CharacterLevelStatMultiplierConfig& config, CharacterStatType stat,
                              int level) {
    const auto* multipliers = config.LevelStatMultipliers.Find(stat);
    if (level < 0 || !multipliers || !*multipliers) return 1;
    return NearestEntry(**multipliers, level, 1);
}

}  // namespace Havrel
