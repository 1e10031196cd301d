/*
 * Declares the team choice for a battle between players, which adds the opponent's rank and
 * characters to the shared pre-battle model. Both are set during construction and can only be read
 * afterwards.
 */
#pragma once

#include <memory>
#include <vector>

#include "core/life/Ref.h"
#include "models/requirements/RequirementModel.h"
#include "models/teams/AbstractPreBattleModel.h"

namespace Havrel {

class ArmoryModel;
class RosterCharacterModel;
class RosterModel;
struct PvpPlayerProfile;

/// The choice of a team for a battle against another player's defence.
class PvPPreBattleModel final : public AbstractPreBattleModel {
public:
    // The profile is read during construction and not kept, so it needn't outlive the call.
    PvPPreBattleModel(PreBattleSetup battle, std::vector<RequirementModel> requirementModels,
                      const PvpPlayerProfile& opponentProfile,
                      std::vector<std::shared_ptr<RosterCharacterModel>> enemyCharacterModels,
                      Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory);

    // Called by the base's SelectTeam whenever new saved teams arrive, before a team is selected.
    void SetCurrentFactionFromBattleDetails() override;

    /// The opponent's.
    int LeaderboardRank() const noexcept { return _leaderboardRank; }
    // Refers to the model's own list, so it must not be used after the model is gone.
    const std::vector<std::shared_ptr<RosterCharacterModel>>& EnemyCharacterModels() const noexcept {
        return _enemies;
    }

private:
    int _leaderboardRank = 0;
    std::vector<std::shared_ptr<RosterCharacterModel>> _enemies;
};

}  // namespace Havrel
