#pragma once

#include "models/battle-definitions/PvpBattleDataWrapper.h"

namespace Havrel {

struct MatchedOpponentModel;
struct PvpBattleDetails;
struct PvpBattleStartResponse;

/// Each has a battle uid of its own.
std::shared_ptr<PvpBattleDetails> MakeBattleDetails(const MatchedOpponentModel& opponent,
                                                    const IDatabaseService& database);
std::shared_ptr<PvpBattleDataWrapper> WrapPvpBattle(const PvpBattleDetails& details,
                                                    const IDatabaseService& database, bool isInFtue);
/// What the battle needs to keep in step with the server.
void SetBattleInformation(PvpBattleDataWrapper& battle, const PvpBattleStartResponse& reply);

}  // namespace Havrel
