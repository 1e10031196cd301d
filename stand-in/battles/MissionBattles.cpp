/*
 * Handles the start and end of battles for missions on the map and in the tutorial. A start finds
 * the mission and charges its energy; an end must first match the latest start. A win on the map
 * is recorded, reported to the objectives and rewarded, while a defeat there is consoled. The
 * tutorial keeps just a mark for each mission, which tells the first win from later ones.
 */
#include "stand-in/battles/MissionBattles.h"

#include "data/BaseRewardData.h"
#include "data/FtueBattleEndRequest.h"
#include "data/FtueBattleEndResponse.h"
#include "data/FtueBattleStartRequest.h"
#include "data/FtueBattleStartResponse.h"
#include "data/LivingWorldBattleEndRequest.h"
#include "data/LivingWorldBattleEndResponse.h"
#include "data/LivingWorldBattleStartRequest.h"
#include "data/LivingWorldBattleStartResponse.h"
#include "data/MissionData.h"
#include "data/RewardConfig.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/battles/Battles.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"

namespace StandIn {
namespace {

/// Of one mission of the tutorial.
struct FtueWin {
    FieldTable Fields() { return {{"isWon", IsWon}}; }
    bool IsWon = false;
};

void Charge(Call& call, BaseResponse& response, const Mission& mission) {
    Wallet(call, response)
        .Spend(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign), mission.BattleCost,
               "InsufficientEnergy");
}

/// A little for each point of energy that the battle has cost.
void Console(Call& call, BaseResponse& response, const Mission& mission) {
    const auto config = call.Design().GetConfig<RewardConfig>();
    // The cast cuts off the fraction: a cost of 6 at 0.25 gives 1, a cost of 3 gives 0, and then
    // nothing is granted.
    const auto amount = static_cast<std::int64_t>(mission.BattleCost * config->MissionDefeatRewardMultiplier);
    if (amount > 0) Wallet(call, response).Grant(config->MissionDefeatRewardResource.Uid, amount);
}

template <class Start>
void RequireSameMission(Call& call, const auto& end) {
    // OpenedWith refuses a start of another kind, and the comparison an end for another mission or
    // difficulty. So a battle cannot be paid for as one mission and ended as another.
    const auto start = OpenedWith<Start>(call);
    Require(start->MissionUid == end.MissionUid && start->Difficulty == end.Difficulty,
            "FailedToFindMissionState");
}

void StartOnMap(Call& call, const LivingWorldBattleStartRequest& request,
                LivingWorldBattleStartResponse& response) {
    const MapMission mission = FindMapMission(call, request);
    // Checked before charging, so that the price is asked just for missions within reach.
    RequireReached(call, mission);
    Charge(call, response, *mission.Content);
}

void EndOnMap(Call& call, const LivingWorldBattleEndRequest& request,
              LivingWorldBattleEndResponse& response) {
    RequireSameMission<LivingWorldBattleStartRequest>(call, request);
    // Looked up from the start: of the end, no more than mission and difficulty have been compared
    // with it.
    const MapMission mission = FindMapMission(call, *OpenedWith<LivingWorldBattleStartRequest>(call));
    response.NumStars = StarsFor(*request.Results);
    if (request.Results->BattleWon) {
        // Has to be read before RecordWin takes the new stars: a mission that stood at 1 star and
        // is now won with 3 gives 2.
        const int newStars = response.NumStars - MissionStateOf(call, mission)->StarsEarned;
        const bool isFirstTime = RecordWin(call, mission, response.NumStars);
        const Facts facts = FactsOfMapMission(mission.LocationUid, mission.Difficulty);
        // A choice shows none.
        if (mission.Node->Type != LivingWorldNodeType::Choice)
            ReportProgress(call, response, ObjectiveActionType::CollectStars, newStars, facts);
        // The bool counts as 1 for the first win and as 0 after it.
        ReportProgress(call, response, ObjectiveActionType::CampaignProgress, isFirstTime, facts);
        response.FirstTimeRewardResources = GrantRewards(call, response, mission, isFirstTime);
    } else {
        Console(call, response, *mission.Content);
    }
    response.LocationUid = mission.LocationUid;
    response.NodeUid = *mission.Node->Uid;
    response.MissionUid = mission.MissionUid;
    response.Difficulty = mission.Difficulty;
    response.NewLocationState = LocationStateOf(call, mission.LocationUid);
}

std::shared_ptr<const Mission> FindContent(const Call& call, const auto& request) {
    const auto data = call.Design().Get<MissionData>(request.MissionUid);
    // An unknown mission and an unknown difficulty both end in the null that is refused below.
    const auto* const content = data ? data->ContentByDifficulty.Find(request.Difficulty) : nullptr;
    Require(content != nullptr, "FailedToFindMissionData");
    return *content;
}

void StartFtue(Call& call, const FtueBattleStartRequest& request, FtueBattleStartResponse& response) {
    Charge(call, response, *FindContent(call, request));
}

void EndFtue(Call& call, const FtueBattleEndRequest& request, FtueBattleEndResponse& response) {
    RequireSameMission<FtueBattleStartRequest>(call, request);
    response.MissionUid = request.MissionUid;
    response.Difficulty = request.Difficulty;
    if (!request.Results->BattleWon) return;

    // The exchange marks the mission as won and yields the former mark, so this is true once per
    // mission.
    const bool isFirstTime = !std::exchange(call.Own<FtueWin>(request.MissionUid).IsWon, true);
    const std::string& rewardUid = FindContent(call, request)->RewardId;
    if (const auto reward = rewardUid.empty() ? nullptr : call.Design().Get<BaseRewardData>(rewardUid))
        response.FirstTimeRewardResources = Wallet(call, response).Grant(*reward, isFirstTime);
}

}  // namespace

int StarsFor(const BattleResults& results) {
    constexpr int Most = GameConstants::MaxMissionStars;
    // Clamping to Most - 1 is what leaves a star for a costly win: with a Most of 3, five fallen
    // count as 2.
    return results.BattleWon ? Most - std::clamp(results.PlayerCharactersDefeated, 0, Most - 1) : 0;
}

void AddMissionBattles(Commands& commands) {
    commands.Battles.Add(StartOnMap);
    commands.Battles.Add(EndOnMap);
    commands.Battles.Add(StartFtue);
    commands.Battles.Add(EndFtue);
}

}  // namespace StandIn
