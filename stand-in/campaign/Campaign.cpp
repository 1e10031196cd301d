/*
 * Carries out a player's moves on the campaign map other than battles: opening sectors, repeating
 * mastered missions without a fight, buying back wins, claiming goals for stars and opening choice
 * nodes. A command looks up its target in the design, refuses what the player's progress does not
 * allow, and then changes the player's state, with a Wallet for what is paid or granted. States
 * that go into the answer are taken after these changes. The two commands for choice nodes share
 * OpenChoiceNode and differ in their conditions and their price.
 */
#include "stand-in/campaign/Campaign.h"

#include <algorithm>
#include <limits>

#include "data/CampaignNodeData.h"
#include "data/CampaignNodeGoalData.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/CampaignNodeRewardData.h"
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldActivateChoiceNodeForTutorialRequest.h"
#include "data/LivingWorldActivateChoiceNodeForTutorialResponse.h"
#include "data/LivingWorldActivateChoiceNodeRequest.h"
#include "data/LivingWorldActivateChoiceNodeResponse.h"
#include "data/LivingWorldAutoWinRequest.h"
#include "data/LivingWorldAutoWinResponse.h"
#include "data/LivingWorldClaimProgressionGoalRequest.h"
#include "data/LivingWorldClaimProgressionGoalResponse.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldRefreshWinsRequest.h"
#include "data/LivingWorldRefreshWinsResponse.h"
#include "data/LivingWorldScannerCapacityIncrease.h"
#include "data/LivingWorldSectorData.h"
#include "data/LivingWorldState.h"
#include "data/LivingWorldUnlockSectorRequest.h"
#include "data/LivingWorldUnlockSectorResponse.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionDifficulty.h"
#include "data/NodeRequirement.h"
#include "data/ObjectiveActionType.h"
#include "data/ResourceState.h"
#include "data/StrongholdRosterState.h"
#include "data/constants/GameConstants.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "stand-in/campaign/ChoiceDifficulty.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Refusal.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

constexpr std::string_view CampaignEnergy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);
constexpr std::string_view ScannerEnergy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner);

std::shared_ptr<const LivingWorldLocationData> FindLocation(Call& call, std::string_view uid) {
    const auto location = call.Design().Get<LivingWorldLocationData>(uid);
    Require(location && location->IsPlayable, "LocationNotFound");
    return location;
}

/// Of the sectors below that index.
bool HasCompletedSectors(Call& call, const LivingWorldLocationData& location,
                         int end = std::numeric_limits<int>::max()) {
    // With an end of 2, the nodes of sectors 0 and 1 have to be completed; without an end, those
    // of the whole location. A location without nodes counts as completed.
    return std::ranges::all_of(OrEmpty(location.CampaignNodes), [&](const auto& node) {
        return node->SectorIndex >= end || HasCompleted(call, UidOf(*node));
    });
}

bool HasCompletedLocationsBefore(Call& call, std::string_view locationUid) {
    const auto config = call.Design().GetConfig<LivingWorldConfig>();
    for (const DataReference& reference : config->OrderedCampaignLocations) {
        // Walks the locations in campaign order up to the wanted one, which for the first in the
        // list is at once.
        if (reference.Uid == locationUid) return true;
        const auto earlier = call.Design().Get<LivingWorldLocationData>(reference.Uid);
        // Locations that are not playable are passed over, as FindLocation lets nobody open
        // sectors there.
        if (earlier->IsPlayable && !HasCompletedSectors(call, *earlier)) return false;
    }
    // Not part of the campaign order, so its sectors stay locked.
    return false;
}

void UnlockSector(Call& call, const LivingWorldUnlockSectorRequest& request,
                  LivingWorldUnlockSectorResponse& response) {
    const auto location = FindLocation(call, request.LocationUid);
    const auto* const sector = OrEmpty(location->SectorDatas).FindObject(request.SectorIndex);
    Require(sector && sector->IsReleased, "SectorNotFound");
    Require(HasCompletedLocationsBefore(call, request.LocationUid) &&
                HasCompletedSectors(call, *location, request.SectorIndex),
            "SectorLocked");

    const auto state = LocationStateOf(call, request.LocationUid);
    // The maximum keeps a repeated or late request from moving the player back: with sector 3
    // open, a request for 1 leaves it at 3.
    state->CurrentSectorIndex = std::max(state->CurrentSectorIndex, request.SectorIndex);
    response.UpdatedLocationState = state;
    response.UpdatedStrongholdRosterState = Snapshot<StrongholdRosterState>(call);
    response.UnlockedSector = request.SectorIndex;
}

template <class Response>
void DescribeMission(Call& call, const MapMission& mission, Response& response) {
    response.LocationUid = mission.LocationUid;
    response.NodeUid = UidOf(*mission.Node);
    response.MissionUid = mission.MissionUid;
    response.Difficulty = mission.Difficulty;
    response.UpdatedMissionState = MissionStateOf(call, mission);
}

void AutoWin(Call& call, const LivingWorldAutoWinRequest& request, LivingWorldAutoWinResponse& response) {
    const MapMission mission = FindMapMission(call, request);
    RequireReached(call, mission);
    // Needs a mission that already has full stars, which is why the wins below are recorded with
    // full stars and rewarded as repeats.
    Require(MissionStateOf(call, mission)->StarsEarned == GameConstants::MaxMissionStars, "NotEnoughStars");
    // An amount below 1 would make the cost zero or negative, so it is refused here, before
    // anything is spent.
    Require(request.Amount >= 1 && request.Amount <= WinsLeft(call, mission), "NoWinsRemaining");

    // Widened before the multiplication, so that the product is not computed in an int.
    Wallet(call, response).Spend(CampaignEnergy, std::int64_t{mission.Content->BattleCost} * request.Amount);
    for (int win = 0; win < request.Amount; ++win) {
        RecordWin(call, mission, GameConstants::MaxMissionStars);
        GrantRewards(call, response, mission, false);
    }
    // One report for each action, with the whole amount: 5 automatic wins count as 5 for both.
    for (const auto action : {ObjectiveActionType::AutoWin, ObjectiveActionType::Win})
        ReportProgress(call, response, action, request.Amount,
                       FactsOfMapMission(mission.LocationUid, mission.Difficulty));
    DescribeMission(call, mission, response);
}

void RefreshWins(Call& call, const LivingWorldRefreshWinsRequest& request,
                 LivingWorldRefreshWinsResponse& response) {
    const MapMission mission = FindMapMission(call, request);
    Require(WinsLeft(call, mission) == 0, "WinsRemaining");
    const auto config = call.Design().GetConfig<LivingWorldConfig>();
    const auto& prices = OrEmpty(config->WinRefreshCost);
    Require(!prices.empty(), "NoRefreshPrice");

    const auto state = MissionStateOf(call, mission);
    const auto first = state->FirstRefreshTimestamp;
    // The price climbs within a period that begins with its first refresh. Once more than
    // WinRefreshMinutes have passed since then, this refresh begins a new period at the first
    // price.
    if (!first || call.Now - *first > config->WinRefreshMinutes * TimeUtil::MinutesToMsLong) {
        state->FirstRefreshTimestamp = call.Now;
        state->NbRefreshSinceFirstRefresh = 0;
    }
    // With prices of 50, 100 and 200, the refreshes of one period cost 50, 100, 200 and then 200
    // again, as the step stays at the last price.
    const auto step = std::min<std::size_t>(state->NbRefreshSinceFirstRefresh++, prices.size() - 1);
    Wallet(call, response).Spend(Gems, prices[step]);
    state->RemainingWins = WinLimit(call, mission);
    state->LastWinTimestampSinceRefresh.reset();
    DescribeMission(call, mission, response);
}

int StarsOf(const LivingWorldNodeState& node) {
    int stars = 0;
    for (const auto& mission : node.MissionStates) {
        // Stars of other difficulties do not count towards the goals, and a mission without a
        // normal state adds none.
        if (const auto* const state = mission->StateByDifficulty.FindObject(MissionDifficulty::Normal))
            stars += state->StarsEarned;
    }
    return stars;
}

void ClaimProgressionGoal(Call& call, const LivingWorldClaimProgressionGoalRequest& request,
                          LivingWorldClaimProgressionGoalResponse& response) {
    const auto location = FindLocation(call, request.LocationUid);
    const auto& chapters = OrEmpty(location->CampaignNodes);
    const auto chapter = std::ranges::find(chapters, request.NodeUid, &CampaignNodeData::Uid);
    Require(chapter != chapters.end() && (*chapter)->CampaignProgression, "NodeNotFound");
    const auto progression =
        call.Design().Get<CampaignNodeProgressionData>((*chapter)->CampaignProgression->Uid);

    LivingWorldNodeState& node = NodeStateOf(call, request.LocationUid, **chapter);
    // A reference into the player's state, so advancing it is what marks goals as claimed.
    int& next = node.NextGoalIndexToClaim;
    const auto isReached = [&] {
        // The bound is tested first, so that a claim after the last goal ends in a refusal and not
        // in a read past the end.
        return next < std::ssize(progression->Goals) && progression->Goals[next]->StarAmount <= StarsOf(node);
    };
    Require(isReached(), "GoalNotReached");
    Wallet wallet(call, response);
    // Claims the reached goals in one go, in their order. With goals at 5, 10 and 15 stars and 12
    // earned, a first claim grants two and leaves the index at 2; another claim is refused until
    // there are 15.
    for (; isReached(); ++next) {
        for (const auto& reward : progression->Goals[next]->Rewards) {
            if (reward->Resource) wallet.Grant(reward->Resource->Uid, reward->Amount);
        }
    }
    response.LocationUid = request.LocationUid;
    response.NodeUid = request.NodeUid;
    response.NextIndexToClaim = next;
}

/// The uid of one that was free in an open sector, or empty.
std::string OpenChoiceNode(Call& call, const LivingWorldLocationData& location) {
    const std::string& uid = UidOf(location);
    std::vector<const ChoiceNodeData*> free;
    for (const auto& node : OrEmpty(location.ChoiceNodes)) {
        // Nodes in sectors that the player has not unlocked stay out, and so do those that are
        // still open.
        if (node->SectorIndex > LocationStateOf(call, uid)->CurrentSectorIndex) continue;
        if (!IsOpen(call, NodeStateOf(call, uid, *node))) free.push_back(node.get());
    }
    if (free.empty()) return {};
    // That of last time would look as if nothing had been won.
    const auto openedAt = [&](const ChoiceNodeData* node) {
        return NodeStateOf(call, uid, *node).ActivationTimestamp;
    };
    const auto latest = std::ranges::max_element(free, {}, openedAt);
    // The one opened last is left out if there is another to take: with A, B and C free and B the
    // latest, the draw is between A and C. If none of them has been opened before, the latest time
    // is 0 and nothing is dropped.
    if (free.size() > 1 && openedAt(*latest) > 0) free.erase(latest);
    const ChoiceNodeData& node = *free[call.Chance().Next(static_cast<int>(free.size()))];
    TakeChoiceDifficulty(call, uid, node);
    LivingWorldNodeState& chosen = NodeStateOf(call, uid, node);
    chosen.ActivationTimestamp = call.Now;
    chosen.CompletionTimestamp.reset();
    return chosen.NodeUid;
}

void ActivateChoiceNodes(Call& call, const LivingWorldActivateChoiceNodeRequest& request,
                         LivingWorldActivateChoiceNodeResponse& response) {
    const auto config = call.Design().GetConfig<LivingWorldConfig>();
    const auto isMet = [&](const auto& increase) {
        return HasCompleted(call, increase->NodeRequirement->NodeUid,
                            increase->NodeRequirement->MissionIndex);
    };
    // The scanner counts as unlocked once the requirement of any one capacity increase is met.
    Require(std::ranges::any_of(OrEmpty(config->ScannerCapacityIncreases), isMet), "ScannerLocked");

    response.ActivatedChoiceNodeUid = OpenChoiceNode(call, *FindLocation(call, request.LocationUid));
    // If no node was free, the answer has an empty uid and no energy is spent.
    if (!response.ActivatedChoiceNodeUid.empty()) Wallet(call, response).Spend(ScannerEnergy, 1);
    response.UpdatedState = Snapshot<LivingWorldState>(call);
    // Read after the spending, so that it is the refill as the payment has left it.
    response.EnergyRefillStartTimestamp =
        call.Own<ResourceState>().EnergyRefillTimestamps.TryGet(ScannerEnergy);
}

/// A player's very first choice, in the first location: without a scanner, and for nothing.
void ActivateChoiceNodeForTutorial(Call& call, const LivingWorldActivateChoiceNodeForTutorialRequest&,
                                   LivingWorldActivateChoiceNodeForTutorialResponse& response) {
    const auto config = call.Design().GetConfig<LivingWorldConfig>();
    Require(!config->OrderedCampaignLocations.empty(), "LocationNotFound");
    const auto location = FindLocation(call, config->OrderedCampaignLocations.front().Uid);
    // A single node that was ever activated in this location ends the offer. A repeated request is
    // not refused, but it opens nothing and is answered with the state and no uid.
    const bool hasHadOne = std::ranges::any_of(OrEmpty(location->ChoiceNodes), [&](const auto& node) {
        return NodeStateOf(call, UidOf(*location), *node).ActivationTimestamp > 0;
    });
    if (std::string uid = hasHadOne ? "" : OpenChoiceNode(call, *location); !uid.empty())
        response.ActivatedChoiceNodeUids.push_back(std::move(uid));
    response.UpdatedState = Snapshot<LivingWorldState>(call);
}

}  // namespace

void AddCampaignCommands(Commands& commands) {
    commands.Add(UnlockSector);
    commands.Add(AutoWin);
    commands.Add(RefreshWins);
    commands.Add(ClaimProgressionGoal);
    commands.Add(ActivateChoiceNodes);
    commands.Add(ActivateChoiceNodeForTutorial);
}

}  // namespace StandIn
