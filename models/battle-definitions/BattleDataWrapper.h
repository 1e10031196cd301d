#pragma once

#include <cstdint>

#include "data/BattleData.h"
#include "data/formulas/Formula.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

class ICharacterDataWrapper;
class RaidBossDataWrapper;
struct BattleConfig;
struct BattleEnemyData;

enum class BattleType : std::int32_t { Campaign, ChoiceMission, Challenge, Event, Tutorial, Simulation };

/// A battle that stands in the design data.
class BattleDataWrapper final : public IBattleDataWrapper {
public:
    /// Fails when an enemy has no character in the design data, or a raid boss not all his parts.
    BattleDataWrapper(std::shared_ptr<const BattleData> data, const IDatabaseService& database,
                      BattleType battleType);

    Havrel::BattleType BattleType() const noexcept { return _battleType; }

    std::optional<DataReference> Uid() const override;
    const std::string& StageName() const override { return _data->StageName; }
    const std::vector<std::shared_ptr<const PhaseData>>& PhasesData() const override {
        return _data->PhasesData;
    }
    std::shared_ptr<const Havrel::PreBattleData> PreBattleData() const override {
        return _data->PreBattleData;
    }
    std::shared_ptr<const Havrel::WinCondition> WinCondition() const override { return _data->WinCondition; }
    std::shared_ptr<const Havrel::DefeatCondition> DefeatCondition() const override;
    const std::vector<DataReference>& BattleRestrictions() const override {
        return OrEmpty(_data->BattleRestrictions);
    }
    std::shared_ptr<const SpriteDataRef> Background() const override { return _data->Background; }
    std::shared_ptr<const Havrel::TutorialBattleSettings> TutorialBattleSettings() const override {
        return _data->TutorialBattleSettings;
    }
    const std::vector<std::shared_ptr<const BattleMechanic>>* BattleMechanics() const override {
        return _data->BattleMechanicList ? &*_data->BattleMechanicList : nullptr;
    }

    /// Of the first phase that has one.
    std::optional<DataReference> RaidBossReference() const;

    int GetEnemyTeamPowerRating(const CharacterStrength& defaults) const override;
    std::string GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const override;

    /// What the sum of the enemies' ratings means for the battle as a whole.
    static int GetEnemyTeamPowerRating(int totalEnemyPowerScore, int numberOfEnemies, int maxEnemies,
                                       const Formula& enemyPowerFormula, const BattleConfig& battleConfig);

    /// How many enemies of a phase may stand on the screen together, with the equipment that they carry.
    static int GetMaxEnemiesAtATime(const PhaseData& phase);

private:
    struct Enemy {
        std::shared_ptr<const ICharacterDataWrapper> Character;  // itself, or the equipment that it carries
        std::shared_ptr<const BattleEnemyData> Data;
    };

    void AddEnemies(const PhaseData& phase, const IDatabaseService& database);

    std::shared_ptr<const BattleData> _data;
    Havrel::BattleType _battleType;
    std::shared_ptr<const BattleConfig> _battleConfig;
    Formula _enemyTeamPowerScoreFormula;
    std::shared_ptr<const RaidBossDataWrapper> _raidBoss;  // a raid boss fights alone
    std::vector<Enemy> _enemies;
    int _maxEnemiesAtATime = 0;
};

}  // namespace Havrel
