#pragma once

#include <string>

#include "data/Mission.h"
#include "data/MissionEventType.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"

namespace Havrel {

/// What starting a mission of the event takes. A story that names no cost takes the mission's own, in energy;
/// such a challenge takes only one of its wins.
inline EntryCost GetMissionCost(const MissionEvent& event, int missionIndex, const Mission& content) {
    const EntryCost cost = event.GetEntryCost(missionIndex);
    if (!cost.ResourceUid.empty() || event.EventType == MissionEventType::ChallengeEvent) return cost;
    return {std::string(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign)),
            content.BattleCost};
}

}  // namespace Havrel
