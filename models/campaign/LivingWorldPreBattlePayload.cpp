/*
 * Turns the payload of a map mission into the details record of its battle: shared defaults first,
 * then the fields particular to the map.
 */
#include "models/campaign/LivingWorldPreBattlePayload.h"

#include "data/DataReference.h"
#include "data/battles/BattleDetails.h"
#include "data/database/DataExtensionMethods.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

LivingWorldBattleDetails MakeBattleDetails(const LivingWorldPreBattlePayload& payload, bool isReplayable) {
    LivingWorldBattleDetails details;
    // Comes first, so that a field set both here and below ends with the mission's own value.
    TakeDefaults(details, payload);
    details.BattleUid = ToReference(payload.BattleUid);
    details.FactionUid = ToReference(payload.FactionUid);
    details.LocationUid = ToReference(payload.LocationUid);
    details.LivingWorldLocationUid = DataReference(payload.LivingWorldLocationUid);
    // The payload must hold a node by now; it is read without a check.
    details.NodeUid = payload.Node->Uid();
    details.NodeType = payload.Node->GetNodeType();
    details.MissionUid = payload.MissionUid;
    details.Difficulty = payload.Difficulty;
    details.MissionIndex = payload.MissionIndex;
    details.IsReplayable = isReplayable;
    return details;
}

}  // namespace Havrel
