#pragma once

#include "data/FtueBattleStartRequest.h"
#include "data/GuildRaidBossBattleStartRequest.h"
#include "data/LivingWorldBattleStartRequest.h"
#include "data/MissionEventBattleStartRequest.h"

namespace Havrel {

struct FtueBattleDetails;
struct LivingWorldBattleDetails;
struct MissionEventBattleDetails;
struct RaidBossBattleDetails;

// What tells the server that a battle starts. None of them carries the team.

FtueBattleStartRequest StartRequestOf(const FtueBattleDetails& details);
LivingWorldBattleStartRequest StartRequestOf(const LivingWorldBattleDetails& details);
MissionEventBattleStartRequest StartRequestOf(const MissionEventBattleDetails& details);
GuildRaidBossBattleStartRequest StartRequestOf(const RaidBossBattleDetails& details);

}  // namespace Havrel
