/*
 * Prepares the team choice for a battle against another player. The constructor copies the
 * opponent's rank and takes over the enemy models, and the faction comes from a helper shared with
 * other battle code.
 */
#include "models/teams/PvPPreBattleModel.h"

#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "models/battle-definitions/BattleUtil.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

PvPPreBattleModel::PvPPreBattleModel(PreBattleSetup battle, std::vector<RequirementModel> requirementModels,
                                     const PvpPlayerProfile& opponentProfile,
                                     std::vector<std::shared_ptr<RosterCharacterModel>> enemyCharacterModels,
                                     Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory)
    : AbstractPreBattleModel(std::move(battle), std::move(requirementModels), std::move(roster),
                             std::move(armory)) {
    // For other battle details the rank stays 0 and the enemy list empty.
    if (!Is<PvpBattleDetails>(*Battle().BattleDetails)) return;
    _leaderboardRank = opponentProfile.Rank;
    _enemies = std::move(enemyCharacterModels);
}

void PvPPreBattleModel::SetCurrentFactionFromBattleDetails() {
    // Assigned directly, without the base's fallback to neutral or the check in
    // ChangeCurrentFaction.
    _faction = GetFactionUidFromBattleDetails(*Battle().BattleDetails);
}

}  // namespace Havrel
