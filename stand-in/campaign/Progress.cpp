/*
 * Finds missions in the design, checks whether the caller may play them, and books wins and
 * rewards in his `LivingWorldState`. `FindMapMission` turns the uids of a request into a
 * `MapMission`, which the other functions take. `RequireReached` belongs before a win is recorded,
 * since `RecordWin` checks nothing. `RecordWin` tells whether the win was the first, and
 * `GrantRewards` needs that answer to choose the rewards and their channel. Choice nodes and
 * chapters keep their states in separate lists and follow different rules throughout.
 */
#include "stand-in/campaign/Progress.h"

#include <algorithm>
#include <utility>

#include "data/BaseResponse.h"
#include "data/BaseRewardData.h"
#include "data/CampaignNodeData.h"
#include "data/ChoiceNodeData.h"
#include "data/DistributionChannel.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldNodeType.h"
#include "data/LivingWorldState.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/campaign/Locations.h"
#include "data/database/UidOf.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/time/TimeUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/campaign/ChoiceDifficulty.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/world/Refusal.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

std::int64_t MinutesToMs(int minutes) { return minutes * TimeUtil::MinutesToMsLong; }

/// The entry whose member has that uid, which is added where there is none.
template <class State>
std::shared_ptr<State> EntryOf(std::vector<std::shared_ptr<State>>& states, std::string State::*key,
                               const std::string& uid) {
    const auto found = std::ranges::find(states, uid, key);
    if (found != states.end()) return *found;
    // Copies the pointer out of the vector, so the result stays valid when later entries make the
    // vector grow.
    const auto added = states.emplace_back(std::make_shared<State>());
    (*added).*key = uid;
    return added;
}

/// Its place in the node, and the uid of the main mission before it. Null when the node doesn't have it.
std::pair<std::shared_ptr<const LivingWorldMission>, std::string> PlaceOf(const LivingWorldNodeData& node,
                                                                          std::string_view missionUid) {
    const auto findIn = [&](const auto& missions) {
        return std::ranges::find(missions, missionUid, [](const auto& each) { return each->Data.Uid; });
    };
    // Choice missions and side missions come back with an empty uid, so no earlier mission can
    // lock them. For main missions A, B, C, asking for C gives B, and asking for A gives an empty
    // uid.
    if (const auto* const choice = RecordCast<ChoiceNodeData>(&node)) {
        for (const auto& [faction, missions] : choice->MissionsByFaction) {
            if (const auto found = findIn(*missions); found != missions->end()) return {*found, ""};
        }
    } else if (const auto* const chapter = RecordCast<CampaignNodeData>(&node)) {
        if (const auto side = findIn(chapter->SideMissions); side != chapter->SideMissions.end())
            return {*side, ""};
        const auto found = findIn(chapter->Missions);
        if (found != chapter->Missions.end())
            return {*found, found == chapter->Missions.begin() ? "" : found[-1]->Data.Uid};
    }
    return {};
}

// Only reads, and makes no states on the way. It looks at chapters alone, so a mission of a choice
// node never counts as won here. `WinsLeft` relies on both.
bool HasWon(Call& call, std::string_view nodeUid, std::string_view missionUid,
            MissionDifficulty difficulty = MissionDifficulty::Normal) {
    for (const auto& location : call.Own<LivingWorldState>().LocationStates) {
        const auto node =
            std::ranges::find(location->CampaignNodesStates, nodeUid, &LivingWorldNodeState::NodeUid);
        if (node == location->CampaignNodesStates.end()) continue;
        const auto& missions = (*node)->MissionStates;
        const auto mission = std::ranges::find(missions, missionUid, &MissionByDifficultyState::MissionUid);
        const auto* const state =
            mission == missions.end() ? nullptr : (*mission)->StateByDifficulty.FindObject(difficulty);
        // The first location that has a state for the node decides; a missing mission or
        // difficulty means not won.
        return state && state->IsCompleted;
    }
    return false;
}

// The wait runs from the latest win, because `RecordWin` moves the timestamp each time. With a
// refresh of 60 minutes and wins at minutes 0 and 50, the refill comes at minute 110. Without such
// a timestamp there is nothing to refill.
bool HasWinsRefilled(Call& call, const MissionState& state) {
    const auto lastWin = state.LastWinTimestampSinceRefresh;
    return lastWin && call.Now - *lastWin >=
                          MinutesToMs(call.Design().GetConfig<LivingWorldConfig>()->WinRefreshMinutes);
}

// Events don't stack: the highest multiplier applies, so a double and a triple event together give
// 3. Without a matching event it is 1, and an event must match both the resource and the channel.
int MultiplierOf(Call& call, std::string_view resourceUid, DistributionChannel channel) {
    int multiplier = 1;
    for (const auto& event : LiveEvents<ResourceMultiplierEvent>(call)) {
        const auto isIt = [&](const auto& resource) {
            return resource.Reference() && resource.Reference()->Uid == resourceUid;
        };
        if (std::ranges::any_of(event->ResourceGroup->Resources, isIt) &&
            std::ranges::count(event->DistributionChannels, channel) > 0)
            multiplier = std::max(multiplier, event->Multiplier);
    }
    return multiplier;
}

}  // namespace

MapMission FindMapMission(Call& call, const std::string& locationUid, const std::string& nodeUid,
                          const std::string& missionUid, MissionDifficulty difficulty) {
    const auto location = call.Design().Get<LivingWorldLocationData>(locationUid);
    Require(location != nullptr, "LocationNotFound");
    const auto nodes = Nodes(*location);
    const auto node = std::ranges::find(nodes, nodeUid, &LivingWorldNodeData::Uid);
    Require(node != nodes.end(), "NodeNotFound");
    const auto [place, previous] = PlaceOf(**node, missionUid);
    Require(place != nullptr, "MissionNotFound");
    const auto content =
        GetValueOrDefault(call.Design().Get<MissionData>(missionUid)->ContentByDifficulty, difficulty);
    // A mission that exists but lacks this difficulty is refused just like an unknown one.
    Require(content != nullptr, "MissionNotFound");
    return {locationUid, *node, place, missionUid, difficulty, content, previous};
}

std::shared_ptr<LivingWorldLocationState> LocationStateOf(Call& call, const std::string& locationUid) {
    return EntryOf(call.Own<LivingWorldState>().LocationStates, &LivingWorldLocationState::LocationUid,
                   locationUid);
}

// The reference points into an object that the location state owns through a shared pointer, so
// adding more nodes doesn't move it.
LivingWorldNodeState& NodeStateOf(Call& call, const std::string& locationUid,
                                  const LivingWorldNodeData& node) {
    const auto location = LocationStateOf(call, locationUid);
    auto& states =
        node.Type == LivingWorldNodeType::Choice ? location->ChoiceNodeStates : location->CampaignNodesStates;
    return *EntryOf(states, &LivingWorldNodeState::NodeUid, UidOf(node));
}

std::shared_ptr<MissionState> MissionStateOf(Call& call, const MapMission& mission) {
    auto& missions = NodeStateOf(call, mission.LocationUid, *mission.Node).MissionStates;
    auto& states =
        EntryOf(missions, &MissionByDifficultyState::MissionUid, mission.MissionUid)->StateByDifficulty;
    // Keeps a state that is already there; only a missing difficulty gets a fresh one.
    states.TryAdd(mission.Difficulty, std::make_shared<MissionState>());
    states[mission.Difficulty]->MissionUid = mission.MissionUid;
    return states[mission.Difficulty];
}

// Counts wins on normal difficulty and main missions only. A chapter without main missions gives
// index -1, which fails the range check, so it is never completed; an index past the end does the
// same.
bool HasCompleted(Call& call, std::string_view nodeUid, std::optional<int> missionIndex) {
    for (const auto& location : call.Design().GetAll<LivingWorldLocationData>()) {
        for (const auto& node : OrEmpty(location->CampaignNodes)) {
            const int count = static_cast<int>(node->Missions.size());
            const int index = missionIndex.value_or(count - 1);
            if (node->Uid == nodeUid && index >= 0 && index < count)
                return HasWon(call, nodeUid, node->Missions[index]->Data.Uid);
        }
    }
    return false;
}

// An activation time of 0 means that it isn't active. The last millisecond still counts: with a
// duration of 10 minutes, a node is open up to and including exactly 10 minutes after activation.
bool IsOpen(Call& call, const LivingWorldNodeState& choiceNode) {
    const auto config = call.Design().GetConfig<LivingWorldConfig>()->ChoiceNodeConfigData;
    return config && choiceNode.ActivationTimestamp > 0 && !choiceNode.CompletionTimestamp &&
           call.Now <= choiceNode.ActivationTimestamp + MinutesToMs(config->ChoiceNodeDurationMinutes);
}

void RequireReached(Call& call, const MapMission& mission) {
    const LivingWorldNodeData& node = *mission.Node;
    Require(node.SectorIndex <= LocationStateOf(call, mission.LocationUid)->CurrentSectorIndex,
            "SectorLocked");
    // A choice mission needs only its sector and an open node. The checks below rest on chapter
    // wins, which choice nodes don't record.
    if (node.Type == LivingWorldNodeType::Choice)
        return Require(IsOpen(call, NodeStateOf(call, mission.LocationUid, node)), "NoValidChoiceNodes");

    // On normal difficulty the main mission before must be won; on any other, this same mission
    // must be won on normal first.
    const std::string& before =
        mission.Difficulty == MissionDifficulty::Normal ? mission.PreviousUid : mission.MissionUid;
    Require(before.empty() || HasWon(call, UidOf(node), before), "MissionLocked");
    // Once won on normal, a mission stays playable even if its requirements are no longer met.
    Require(HasWon(call, UidOf(node), mission.MissionUid) ||
                AreRequirementsMet(call, OrEmpty(mission.Place->Requirements)),
            "RequirementFailed");
    Require(WinsLeft(call, mission) > 0, "NoWinsRemaining");
}

int WinLimit(Call& call, const MapMission& mission) {
    return mission.Content->WinLimitOverride.value_or(call.Design().GetConfig<LivingWorldConfig>()->MaxWins);
}

// A mission not yet won at this difficulty has its full limit, and no state is made for it. After
// a win the stored count applies until the refill, when the full limit is back without anything
// being written.
int WinsLeft(Call& call, const MapMission& mission) {
    const int limit = WinLimit(call, mission);
    if (!HasWon(call, UidOf(*mission.Node), mission.MissionUid, mission.Difficulty)) return limit;
    const auto state = MissionStateOf(call, mission);
    return HasWinsRefilled(call, *state) ? limit : state->RemainingWins.value_or(limit);
}

bool RecordWin(Call& call, const MapMission& mission, int stars) {
    const auto state = MissionStateOf(call, mission);
    // Must come before `WinsLeft` below, which takes an uncompleted mission for one with all its
    // wins.
    const bool isFirstWin = !std::exchange(state->IsCompleted, true);
    state->StarsEarned = std::max(state->StarsEarned, stars);
    state->LastWinTimestamp = call.Now;

    LivingWorldNodeState& node = NodeStateOf(call, mission.LocationUid, *mission.Node);
    if (mission.Node->Type == LivingWorldNodeType::Choice) {
        // The timestamp closes the node for `IsOpen`. Choice missions use up no wins and don't
        // move the caller's place in a chapter.
        node.CompletionTimestamp = call.Now;
        RaiseChoiceDifficulty(call, mission);
        return isFirstWin;
    }
    // Has to be worked out before the next line stores the new time, or a refill that is due would
    // go unnoticed. With a limit of 5, the first win leaves 4; with 0 left and the refill due, it
    // also leaves 4.
    state->RemainingWins = std::max(WinsLeft(call, mission) - 1, 0);
    state->LastWinTimestampSinceRefresh = call.Now;
    // Repeated wins and wins on other difficulties don't advance the chapter.
    if (isFirstWin && mission.Difficulty == MissionDifficulty::Normal) ++node.CurrentMissionIndex;
    LocationStateOf(call, mission.LocationUid)->CurrentCampaignNodeUid = node.NodeUid;
    return isFirstWin;
}

Wallet::Amounts GrantRewards(Call& call, BaseResponse& response, const MapMission& mission,
                             bool isFirstTime) {
    using enum DistributionChannel;
    const auto ofChapter = isFirstTime ? CampaignNodeFirstTime : CampaignNodeRepeat;
    const auto channel = mission.Node->Type == LivingWorldNodeType::Choice ? ChoiceNode : ofChapter;
    // Taken before the grant, since the response may already hold amounts from elsewhere that must
    // not be multiplied.
    const auto before = OrEmpty(response.DeltaResources);
    Wallet wallet(call, response);
    auto firstTime = wallet.Grant(*call.Design().Get<BaseRewardData>(mission.Content->RewardId), isFirstTime);

    const auto after = OrEmpty(response.DeltaResources);
    for (const auto& [uid, amount] : after) {
        // The plain amount is already paid, so only the rest is added. If a resource goes from 100
        // to 150 under a multiplier of 3, the extra is 50 * 2 = 100, which makes 150 granted in
        // all.
        const std::int64_t extra =
            (amount - before.TryGet(uid).value_or(0)) * (MultiplierOf(call, uid, channel) - 1);
        if (extra > 0) wallet.Grant(uid, extra);
    }
    // Loops over a copy because `Set` changes the original. This pays nothing; it only brings the
    // reported amounts in line with what was paid, so 20 under a multiplier of 3 is reported as
    // 60.
    for (const auto& [uid, amount] : Wallet::Amounts(firstTime))
        firstTime.Set(uid, amount * MultiplierOf(call, uid, channel));
    return firstTime;
}

}  // namespace StandIn
