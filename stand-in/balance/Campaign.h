#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "stand-in/Namespace.h"

namespace Havrel {
class IDatabaseService;
}

namespace StandIn {

struct CampaignMission {
    std::string LocationUid;
    std::string NodeUid;
    std::string MissionUid;
    MissionDifficulty Difficulty{};
    std::shared_ptr<const Mission> Content;
    /// "2-5", and "2+" for one beside the road.
    std::string Number;
    /// The next one opens only when it is won.
    bool IsOnTheRoad = true;
};

/// All missions of the map, in the order in which a player comes to them.
std::vector<CampaignMission> CampaignMissions(const IDatabaseService& design);

}  // namespace StandIn
