#pragma once

#include <memory>

#include "data/formulas/Formula.h"

namespace Havrel {

class IDatabaseService;
struct CharacterConfig;
struct CharacterLevelStatMultiplierConfig;
struct DataReference;

/// By what the design computes the stats and the power of every character.
struct CharacterStatRules {
    explicit CharacterStatRules(const IDatabaseService& database);

    std::shared_ptr<const CharacterConfig> Config;
    std::shared_ptr<const CharacterLevelStatMultiplierConfig> LevelMultipliers;

    Formula ComplexStat;
    Formula SimpleStat;
    Formula DefensiveBase;
    Formula DefensiveMult;
    Formula OffensiveBase;
    Formula OffensiveMult;
    Formula DodgeMult;
    Formula AbilitiesMult;
    Formula PowerRating;
};

}  // namespace Havrel
