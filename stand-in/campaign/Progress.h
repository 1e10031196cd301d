#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "data/BaseResponse.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeData.h"
#include "data/LivingWorldNodeState.h"
#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "data/MissionState.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/world/Call.h"

namespace StandIn {

/// A mission of the map as a request names it.
struct MapMission {
    std::string LocationUid;
    std::shared_ptr<const LivingWorldNodeData> Node;
    std::shared_ptr<const LivingWorldMission> Place;
    std::string MissionUid;
    MissionDifficulty Difficulty{};
    std::shared_ptr<const Mission> Content;
    /// The main mission before it, or empty.
    std::string PreviousUid;
};

/// Refuses what the design doesn't have.
MapMission FindMapMission(Call& call, const std::string& locationUid, const std::string& nodeUid,
                          const std::string& missionUid, MissionDifficulty difficulty);
template <class Request>
MapMission FindMapMission(Call& call, const Request& request) {
    return FindMapMission(call, request.LocationUid, request.NodeUid, request.MissionUid, request.Difficulty);
}

// The caller's states, which are made when they are first asked for.
std::shared_ptr<LivingWorldLocationState> LocationStateOf(Call& call, const std::string& locationUid);
LivingWorldNodeState& NodeStateOf(Call& call, const std::string& locationUid,
                                  const LivingWorldNodeData& node);
std::shared_ptr<MissionState> MissionStateOf(Call& call, const MapMission& mission);

/// Whether the last main mission of a chapter, or the one of that index, has been won.
bool HasCompleted(Call& call, std::string_view nodeUid, std::optional<int> missionIndex = {});
/// Whether the scanner has found it, and it is neither won nor over.
bool IsOpen(Call& call, const LivingWorldNodeState& choiceNode);

/// Refuses a mission that the caller hasn't come to, or has no wins left in.
void RequireReached(Call& call, const MapMission& mission);
int WinLimit(Call& call, const MapMission& mission);
int WinsLeft(Call& call, const MapMission& mission);
/// Keeps the best stars, uses up a win, closes a choice node. Tells whether it is the first win, and pays
/// nothing.
bool RecordWin(Call& call, const MapMission& mission, int stars);
/// The mission's rewards, with what the live events add. Tells what of them is only for the first time.
Wallet::Amounts GrantRewards(Call& call, BaseResponse& response, const MapMission& mission, bool isFirstTime);

}  // namespace StandIn
