/*
 * Builds the rules for stats and power: it fetches two configs and makes each Formula from a field
 * of the first.
 */
#include "models/characters/CharacterStatRules.h"

#include "data/CharacterConfig.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/database/IDatabaseService.h"

namespace Havrel {

// Config is declared before the formulas in the header, and members are initialised in that order.
// Declared after them, it would be read before it is constructed.
CharacterStatRules::CharacterStatRules(const IDatabaseService& database)
    : Config(database.GetConfig<CharacterConfig>()),
      LevelMultipliers(database.GetConfig<CharacterLevelStatMultiplierConfig>()),
      ComplexStat(Config->ComplexStatFormula, database),
      SimpleStat(Config->SimpleStatFormula, database),
      DefensiveBase(Config->CharacterDefensiveBaseFormula, database),
      DefensiveMult(Config->CharacterDefensiveMultFormula, database),
      OffensiveBase(Config->CharacterOffensiveBaseFormula, database),
      OffensiveMult(Config->CharacterOffensiveMultFormula, database),
      DodgeMult(Config->CharacterDodgeMultFormula, database),
      AbilitiesMult(Config->CharacterAbilitiesMultFormula, database),
      PowerRating(Config->CharacterPowerRatingFormula, database) {}

}  // namespace Havrel
