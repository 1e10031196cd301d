/*
 * Makes an enemy out of a fighter that is not on the player's team and a countdown of its own,
 * which starts at the configured basic attack rate.
 */
#include "models/battle/enemies/EnemyCharacterModel.h"

#include <utility>

#include "data/BattleConfig.h"
#include "models/battle/characters/Countdown.h"

namespace Havrel {

EnemyCharacterModel::EnemyCharacterModel(int modelRuntimeId, BattleCharacterBuild build,
                                         const BattleConfig& config, EnemyTraits traits)
    : BattleCharacterModel(modelRuntimeId, std::move(build), false),
      IEnemyModel(traits, std::make_unique<Countdown>(config.BasicAttackRate)) {}

}  // namespace Havrel
