#pragma once

#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
class RosterCharacterModel;
class RosterModel;
struct BattleDetailsBase;
struct BattleEnemyData;
struct Mission;

namespace RosterCharacterUtil {

// An enemy as portraits and tooltips take it. What it has no value of its own for comes from the last
// argument, or else is 1.
std::shared_ptr<RosterCharacterModel> CreateRosterCharacter(const BattleEnemyData& enemy,
                                                            const IDatabaseService& database,
                                                            const Mission& mission);
std::shared_ptr<RosterCharacterModel> CreateRosterCharacter(const BattleEnemyData& enemy,
                                                            const IDatabaseService& database,
                                                            const BattleDetailsBase* battleDetails);

/// At most five recruited ones, the strongest first.
std::vector<std::shared_ptr<RosterCharacterModel>> GetStrongestCharacterTeam(const RosterModel& roster);

}  // namespace RosterCharacterUtil

}  // namespace Havrel
