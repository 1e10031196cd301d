/*
 * Builds the payload that takes a map mission into its pre-battle. The defaults of the mission's
 * content go in first, then the details of this start, and for a choice node the enemies' strength
 * comes last.
 */
#include "game/features/campaign/missions/MissionStart.h"

#include "data/BattleEnemyData.h"
#include "data/LivingWorldMission.h"
#include "data/battles/PreBattlePayload.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

LivingWorldPreBattlePayload MakePreBattlePayload(const MissionStart& start, const Mission& content,
                                                 bool usesDifficultyMultiplier) {
    const LivingWorldLocationModel& location = *start.Node->Location();
    LivingWorldPreBattlePayload payload;
    // Comes first, so that the values below win wherever both set the same field.
    TakeMissionDefaults(payload, content);
    payload.LivingWorldLocationUid = location.Uid();
    payload.LocationUid = location.Data()->Location.Uid;
    payload.Node = start.Node;
    payload.MissionUid = start.Mission->Data.Uid;
    payload.BattleUid = content.BattleId.Uid;
    payload.FactionUid = start.FactionUid;
    payload.MissionIndex = start.Index;
    payload.Difficulty = start.Difficulty;
    payload.IsFromLocator = start.IsFromLocator;
    if (start.Node.As<ChoiceNodeModel>()) {
        const auto* const choice = start.Node->GetMission(payload.MissionUid);
        // Only one measure is in use at a time. With the multiplier, the average stays null;
        // without it, the multiplier stays 1 and the average is passed. If the node does not know
        // the mission, it is 1 and null.
        const auto average = choice && !usesDifficultyMultiplier ? choice->GetAverageStats() : nullptr;
        FollowPlayersStrength(payload, content,
                              choice && usesDifficultyMultiplier ? choice->GetDifficultyMultiplier() : 1,
                              average.get());
    }
    return payload;
}

}  // namespace Havrel
