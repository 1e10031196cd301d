/*
 * Turns the details of a chosen battle into the request that starts it, with one overload of
 * `StartRequestOf` for each of four kinds of battle. The type of the argument picks the overload,
 * and with it the type of the request. Each overload fills a fresh request field by field and
 * keeps no state, so the calls don't depend on each other.
 */
#include "data/battles/StartRequests.h"

#include "data/FtueBattleDetails.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionEventBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"

namespace Havrel {

FtueBattleStartRequest StartRequestOf(const FtueBattleDetails& details) {
    FtueBattleStartRequest request;
    request.MissionUid = details.MissionUid;
    request.Difficulty = details.Difficulty;
    request.FactionUid = ToUid(details.FactionUid);
    return request;
}

LivingWorldBattleStartRequest StartRequestOf(const LivingWorldBattleDetails& details) {
    LivingWorldBattleStartRequest request;
    // The details hold the location as a reference, and only the uid inside it goes into the
    // request.
    request.LocationUid = details.LivingWorldLocationUid.Uid;
    request.NodeUid = details.NodeUid;
    request.MissionUid = details.MissionUid;
    request.Difficulty = details.Difficulty;
    request.FactionUid = ToUid(details.FactionUid);
    return request;
}

MissionEventBattleStartRequest StartRequestOf(const MissionEventBattleDetails& details) {
    MissionEventBattleStartRequest request;
    request.EventUid = details.EventUid;
    request.MissionUid = details.MissionUid;
    request.Difficulty = details.Difficulty;
    request.MissionIndex = details.MissionIndex;
    request.EventType = details.EventType;
    request.EventStartTime = details.EventStartTime;
    return request;
}

GuildRaidBossBattleStartRequest StartRequestOf(const RaidBossBattleDetails& details) {
    GuildRaidBossBattleStartRequest request;
    // The progression data must not be null here: its uid is all that this overload sets.
    request.EventTrackingId = UidOf(*details.RaidBossProgressionData);
    return request;
}

}  // namespace Havrel
