/*
 * Turns a character build into an enemy and exposes the three strength multipliers held in that
 * build. The getters only report the factors: they read the stored build and multiply nothing
 * themselves.
 */
#pragma once

#include "models/battle/characters/BattleCharacterModel.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

struct BattleConfig;

class EnemyCharacterModel final : public BattleCharacterModel, public IEnemyModel {
public:
    EnemyCharacterModel(int modelRuntimeId, BattleCharacterBuild build, const BattleConfig& config,
                        EnemyTraits traits = {});

    // By what its stats were multiplied
    double HpMultiplier() const noexcept { return Build().Strength.HpMultiplier; }
    double AttackMultiplier() const noexcept { return Build().Strength.AttackMultiplier; }
    double DefenseMultiplier() const noexcept { return Build().Strength.DefenseMultiplier; }
};

}  // namespace Havrel
