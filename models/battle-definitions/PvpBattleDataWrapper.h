#pragma once

#include <cstdint>

#include "data/formulas/Formula.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

class ICharacterDataWrapper;
struct BattleConfig;
struct BattleEnemyData;

/// A battle against another player's team, which no design record holds. It has one phase, in which the
/// opponent's characters stand where the design's layout puts them. What other battles hold themselves, this
/// one's phase does.
class PvpBattleDataWrapper final : public IBattleDataWrapper {
public:
    /// The characters belong to the enemies, in the same order, and none may be missing. The first such
    /// battle of a new player has no time limit.
    PvpBattleDataWrapper(const std::vector<std::shared_ptr<const BattleEnemyData>>& enemies,
                         const IDatabaseService& database, std::shared_ptr<const SpriteDataRef> background,
                         const std::vector<std::shared_ptr<const ICharacterDataWrapper>>& characters,
                         bool isInFtue);

    std::optional<DataReference> Uid() const override { return std::nullopt; }
    const std::string& StageName() const override { return Empty; }
    const std::vector<std::shared_ptr<const PhaseData>>& PhasesData() const override { return _phases; }
    std::shared_ptr<const Havrel::PreBattleData> PreBattleData() const override { return nullptr; }
    std::shared_ptr<const Havrel::WinCondition> WinCondition() const override;
    std::shared_ptr<const Havrel::DefeatCondition> DefeatCondition() const override;
    const std::vector<DataReference>& BattleRestrictions() const override { return Empty; }
    std::shared_ptr<const SpriteDataRef> Background() const override { return nullptr; }
    std::shared_ptr<const Havrel::TutorialBattleSettings> TutorialBattleSettings() const override {
        return nullptr;
    }
    const std::vector<std::shared_ptr<const BattleMechanic>>* BattleMechanics() const override {
        return nullptr;
    }

    int GetEnemyTeamPowerRating(const CharacterStrength& defaults) const override;
    std::string GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const override;

    // What the game server knows of the battle. Its controller sets it before the battle opens.
    std::string BattleLoopUuid;
    std::int64_t TimeLeftInMilliseconds = 0;
    std::int64_t TimeLimitInMilliseconds = 0;

private:
    struct Enemy {
        std::shared_ptr<const BattleEnemyData> Data;
        std::shared_ptr<const ICharacterDataWrapper> Character;
    };

    std::shared_ptr<const BattleConfig> _battleConfig;
    Formula _enemyTeamPowerFormula;
    std::vector<Enemy> _enemies;  // as they were received
    std::vector<std::shared_ptr<const PhaseData>> _phases;
};

}  // namespace Havrel
