#pragma once

namespace Havrel {

struct BattleDetailsBase;
struct LivingWorldBattleDetails;
struct MissionEventBattleEndResponse;

// Whether the server would let the player repeat what he has just won, once the answer has reached the
// models.

bool CanBeWonAgain(const LivingWorldBattleDetails& battle);
bool CanBeWonAgain(const MissionEventBattleEndResponse& response);

}  // namespace Havrel
