#pragma once

#include <memory>
#include <span>
#include <vector>

#include "core/life/Ref.h"
#include "models/battle/characters/BattleCharacterBuild.h"

namespace Havrel {

class IDatabaseService;
class RosterCharacterModel;
struct BattleEnemyData;

/// What the team's slots take into a battle. Empty ones are left out.
std::vector<BattleCharacterBuild> GetPlayerBattleCharacterBuilds(
    std::span<const std::shared_ptr<RosterCharacterModel>> slots);

/// One of an opponent's team, as the roster would have it. Fails when the design has no such character.
std::shared_ptr<RosterCharacterModel> GetRosterCharacterModel(const BattleEnemyData& enemy,
                                                              std::vector<bool> gearsEquipped,
                                                              const Ref<const IDatabaseService>& database);

}  // namespace Havrel
