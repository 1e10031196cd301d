#pragma once

#include <memory>

#include "data/GameModeSubTrigger.h"

namespace Havrel {

struct BattleDetailsBase;
struct FtueBattleDetails;
struct FtuePrebattlePayload;
struct MissionEventBattleDetails;
struct MissionEventPreBattlePayload;
struct PreBattlePayload;
struct PvPPreBattlePayload;
struct PvpBattleDetails;
struct PvpPlayerProfile;
struct RaidBossBattleDetails;
struct RaidPrebattlePayload;

/// The game mode that a battle belongs to.
GameModeSubTrigger GetGameModeNavigationTrigger(const BattleDetailsBase& details) noexcept;

/// Takes over the strength of the enemies and the cost.
void TakeDefaults(BattleDetailsBase& details, const PreBattlePayload& payload);

/// The details of the battle that the payload offers.
FtueBattleDetails MakeBattleDetails(const FtuePrebattlePayload& payload);
MissionEventBattleDetails MakeBattleDetails(const MissionEventPreBattlePayload& payload);
RaidBossBattleDetails MakeBattleDetails(const RaidPrebattlePayload& payload);
PvpBattleDetails MakeBattleDetails(const PvPPreBattlePayload& payload,
                                   std::shared_ptr<const PvpPlayerProfile> opponent);

}  // namespace Havrel
