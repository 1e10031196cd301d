/*
 * Starts campaign missions and sends the requests that change the player's campaign progress,
 * applying each reply to the local state. A mission start passes through cinematic, narrative
 * sequence and battle, and each stage hands the same start on or is skipped. Requests go through
 * Spending with a function that handles the reply: it updates models or stored state and returns a
 * receipt, and in most cases it also books the reply and sends tracking. Replies name things by
 * uid, so models are looked up when the reply arrives and not held while it is awaited.
 */
#include "game/features/campaign/LivingWorldService.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/CinematicData.h"
#include "data/LivingWorldActivateChoiceNodeRequest.h"
#include "data/LivingWorldActivateChoiceNodeResponse.h"
#include "data/LivingWorldAutoWinRequest.h"
#include "data/LivingWorldAutoWinResponse.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldClaimProgressionGoalRequest.h"
#include "data/LivingWorldClaimProgressionGoalResponse.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeData.h"
#include "data/LivingWorldNodeIconType.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldRefreshWinsRequest.h"
#include "data/LivingWorldRefreshWinsResponse.h"
#include "data/LivingWorldState.h"
#include "data/LivingWorldUnlockSectorRequest.h"
#include "data/LivingWorldUnlockSectorResponse.h"
#include "data/Mission.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionState.h"
#include "data/ResourceState.h"
#include "data/StartBattleTutorialStep.h"
#include "data/analytics/ClientContext.h"
#include "data/campaign/Locations.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/campaign/overlay/LivingWorldView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/battles/BattleAutoWinTracker.h"
#include "game/services/tracking/battles/BattleTrackingHelper.h"
#include "game/services/tracking/battles/UpiGameplayEpisodeDi2Analytics.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/cinematics/CinematicHandler.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/CampaignNodeProgressionModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/campaign/SectorModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/NarrativeSequenceModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Fills the fields that the auto-win and refresh requests have in common. The caller adds what is
// particular, as AutoWin does with amount and faction.
template <class Request>
Request RequestAbout(std::string locationUid, std::string nodeUid, const MissionData& mission,
                     MissionDifficulty difficulty) {
    Request request;
    request.LocationUid = std::move(locationUid);
    request.NodeUid = std::move(nodeUid);
    request.MissionUid = UidOf(mission);
    request.Difficulty = difficulty;
    return request;
}

/// Null when no state has the uid.
template <class State>
std::shared_ptr<State> Find(const std::vector<std::shared_ptr<State>>& states, std::string State::*key,
                            std::string_view uid) {
    // The first match wins. The key is read through each shared pointer, so the list must hold no
    // null entries.
    const auto found = std::ranges::find(states, uid, key);
    return found == states.end() ? nullptr : *found;
}

}  // namespace

LivingWorldService::LivingWorldService(Ref<Context> root, Ref<Spending> spending,
                                       Ref<IDatabaseService> database, Ref<LivingWorldModel> world)
    : _root(std::move(root)),
      _spending(std::move(spending)),
      _database(std::move(database)),
      _world(std::move(world)) {}

// ---- To a battle

void LivingWorldService::StartMission(MissionStart start) {
    // Called before anything is checked, so it also runs for a mission that GoToBattle then cannot
    // start.
    MissionStarting();
    const auto& cinematic = start.Mission->CinematicStart;
    if (cinematic && !start.SkipCinematic) {
        // An invalid cinematic is logged and passed over, so bad data does not keep the player
        // from the battle. The callback copies the start, because this method has long returned
        // when the cinematic ends.
        if (IsValidCinematic(cinematic.get()))
            return ShowCinematicPopup(*AHomeContext::Current(), cinematic,
                                      {this, [this, start] { PlayNarrativeSequence(start); }});
        HvLogger::LogHvError("Cinemactic Invalid for mission " + OrEmpty(start.Mission->FriendlyName));
    }
    PlayNarrativeSequence(start);
}

void LivingWorldService::PlayNarrativeSequence(const MissionStart& start) {
    const auto& story = start.Mission->NarrativeSequenceMissionFirstTime;
    const auto preBattle = AHomeContext::TryGet<PreBattleService>();
    // A story with an empty uid counts as none. Without a PreBattleService this also goes on to
    // GoToBattle, which logs the failure.
    if (!preBattle || start.SkipNarrativeSequence || !story || story->Uid.empty()) return GoToBattle(start);

    // Needed only for the name passed along with the sequence; if the data is missing, the name is
    // empty and the sequence still plays.
    const auto mission = GetData<MissionData>(start.Mission->Data, *_database);
    RuntimeHook::StartCoroutine(preBattle->GoToNarrativeSequence(
        {this, [this, start] { GoToBattle(start); }}, *story,
        {mission ? OrEmpty(mission->FriendlyName) : "", NarrativeSequenceTrackingSceneLocation::PreBattle}));
}

void LivingWorldService::GoToBattle(const MissionStart& start) const {
    const auto preBattle = AHomeContext::TryGet<PreBattleService>();
    const auto mission = GetData<MissionData>(start.Mission->Data, *_database);
    // Content is kept per difficulty, so a mission that exists may still lack the one asked for.
    // That case, missing mission data and a missing service all end in the same error.
    const auto* const content = mission ? mission->ContentByDifficulty.FindObject(start.Difficulty) : nullptr;
    if (!preBattle || !content)
        return HvLogger::LogError(fmt::format("The mission '{}' can't be started.", start.Mission->Data.Uid));

    const auto payload = MakePreBattlePayload(
        start, *content, IsActive(*_root, PseudoEnums::Feature::ChoiceMissionDifficultyV3));
    // A choice node goes to the pre-battle screen even when the start asks to skip it.
    if (!start.SkipPrebattle || start.Node.As<ChoiceNodeModel>())
        return preBattle->GoToPreBattle(payload, start.BackoutOfPrebattleAction);

    // Without the pre-battle screen the player picks no team, so it comes from the tutorial's
    // current step. Skipping therefore works only while that step is a StartBattleTutorialStep.
    const auto step =
        RecordCast<StartBattleTutorialStep>(_root->GetBinding<TutorialModel>()->GetCurrentTutorialStep());
    if (!step) return HvLogger::LogError("The tutorial's step names no team to start a battle with.");
    preBattle->StartBattleImmediate(
        std::make_shared<LivingWorldBattleDetails>(MakeBattleDetails(payload, false)), step->Team,
        start.Type);
}

// ---- Wins without a battle

template <class Response>
LivingWorldMissionModel* LivingWorldService::FindMissionModel(const Response& reply) const {
    // Returns null itself, so that a failed lookup is logged and left in a single return. The
    // message carries the response's type, as several kinds of reply share this method.
    const auto missing = [](std::string_view kind, std::string_view uid) {
        HvLogger::LogHvError(fmt::format("Failed to handle {} response: Could not find {} with UID {}",
                                         ShortTypeName(typeid(Response)), kind, uid));
        return nullptr;
    };
    // Resolved from the outside in, so the log names the first level that is missing.
    const auto* const location = _world->GetLocation(reply.LocationUid);
    if (!location) return missing("location", reply.LocationUid);
    const auto* const node = location->AllNodeByUid().FindObject(reply.NodeUid);
    if (!node) return missing("node", reply.NodeUid);
    auto* const mission = node->GetMission(reply.MissionUid);
    return mission ? mission : missing("mission", reply.MissionUid);
}

void LivingWorldService::AutoWin(std::string locationUid, std::string nodeUid, const MissionData& mission,
                                 MissionDifficulty difficulty, int amount, std::string factionUid,
                                 AutoWinCallback callback, std::string source) {
    auto request = RequestAbout<LivingWorldAutoWinRequest>(std::move(locationUid), std::move(nodeUid),
                                                           mission, difficulty);
    request.Amount = amount;
    request.FactionUid = std::move(factionUid);
    // The callback and source are copied, because the reply arrives after this method has
    // returned. The task is dropped, so callers learn the result only through the callback.
    Forget(_spending->Send(std::move(request), [this, callback, source](const auto& reply) {
        const Receipt receipt = ApplyAutoWin(reply, callback, source);
        // Comes after the reply has been handled, so the mission already has its new state. It is
        // also called when the mission was not found.
        AutoWinTriggered();
        return receipt;
    }));
}

Receipt LivingWorldService::ApplyAutoWin(const LivingWorldAutoWinResponse& reply,
                                         const AutoWinCallback& callback, const std::string& source) {
    auto* const mission = FindMissionModel(reply);
    // An unknown mission ends here: nothing is booked or tracked, and the callback does not run.
    if (!mission) return {Receipt::Outcome::Failed};
    // Has to be read before the new state is applied below. With 5 wins remaining before and 2
    // after, 3 wins are tracked.
    const int winsBefore =
        mission->GetWinsRemainingForDifficulty(reply.Difficulty, *_database->GetConfig<LivingWorldConfig>());
    // A reply that gives no remaining wins counts as none left.
    const int winsLeft = reply.UpdatedMissionState->RemainingWins.value_or(0);
    mission->ApplyStateByDifficulty(reply.Difficulty, reply.UpdatedMissionState);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::AutoWin);

    const LivingWorldNodeData& node = *_world->GetNode(reply.NodeUid)->Data();
    // Used for tracking only. A node without an icon type is reported with None.
    const GameplayEpisode episode{
        .BattleType = BattleTrackingHelper::GetBattleTypeTrackingName(
            node.Type, node.IconType.value_or(LivingWorldNodeIconType::None), PseudoEnums::Faction::Neutral),
        .BattleId = OrEmpty(mission->MissionData()->FriendlyName),
        .BattleSource = source,
        .Difficulty = reply.Difficulty,
        .Mission = mission->MissionData()};
    BattleAutoWinTracker::SendAutoWinTrackerEvent(*_root->GetBinding<ItemActionDi2Analytics>(),
                                                  *_root->GetBinding<UpiGameplayEpisodeDi2Analytics>(),
                                                  episode, winsBefore - winsLeft, winsLeft, receipt.Deltas);

    // Called last, when the mission's state and the receipt are in place. The cost comes from the
    // updated state, so it is the price of the next refresh.
    callback(winsLeft, receipt.Deltas, RefreshCostOf(*reply.UpdatedMissionState));
    return receipt;
}

void LivingWorldService::RefreshWins(std::string locationUid, std::string nodeUid, const MissionData& mission,
                                     MissionDifficulty difficulty, Handler<std::int64_t> callback) {
    Forget(_spending->Send(RequestAbout<LivingWorldRefreshWinsRequest>(
                               std::move(locationUid), std::move(nodeUid), mission, difficulty),
                           [this, callback](const auto& reply) { return ApplyRefresh(reply, callback); }));
}

// Unlike an auto-win, a refresh is booked and its callback called even when the mission is not
// found. Only the model's update and the tracking depend on it.
Receipt LivingWorldService::ApplyRefresh(const LivingWorldRefreshWinsResponse& reply,
                                         const Handler<std::int64_t>& callback) const {
    auto* const mission = FindMissionModel(reply);
    if (mission) mission->ApplyStateByDifficulty(reply.Difficulty, reply.UpdatedMissionState);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::LivingWorld);
    // Worked out from the updated state, so this is what the next refresh will cost, not what this
    // one did.
    callback(RefreshCostOf(*reply.UpdatedMissionState));
    if (mission)
        _root->GetBinding<ItemActionDi2Analytics>()->SendSpendHcAutowinEvent(
            receipt.Deltas, ToLower(OrEmpty(mission->MissionData()->FriendlyName)));
    return receipt;
}

// The price depends on the refreshes made since the first one. With prices 10, 20 and 40, the next
// refresh costs 10 after none, 20 after one and 40 after two or more, since the index stops at the
// last entry. An empty price list gives no value.
std::optional<int> LivingWorldService::GetWinRefreshCost(const MissionState& state,
                                                         const LivingWorldConfig& config) {
    const auto& prices = OrEmpty(config.WinRefreshCost);
    if (prices.empty()) return std::nullopt;
    const auto first = state.FirstRefreshTimestamp;
    // Once the period since the first refresh is over, the count is ignored and the first price
    // applies again. The count itself is not changed here. At exactly WinRefreshMinutes the old
    // count still holds.
    if (first && TimeUtil::GetElapsedMs(*first) > config.WinRefreshMinutes * TimeUtil::MinutesToMsLong)
        return prices.front();
    return prices[std::clamp(state.NbRefreshSinceFirstRefresh, 0, static_cast<int>(prices.size()) - 1)];
}

// Without configured prices the cost is 0, so a caller cannot tell that case from a price of zero.
std::int64_t LivingWorldService::RefreshCostOf(const MissionState& state) const {
    return GetWinRefreshCost(state, *_database->GetConfig<LivingWorldConfig>()).value_or(0);
}

// ---- Sectors, goals and the scanner

Task<Receipt> LivingWorldService::UnlockSector(std::string locationUid, int sectorIndex) {
    LivingWorldUnlockSectorRequest request;
    request.LocationUid = locationUid;
    request.SectorIndex = sectorIndex;
    // The stored world is fetched when the reply arrives, not when the request is sent, so changes
    // made in between are kept. Only the one location in it is updated, and the world is then set
    // again.
    const auto apply = [this](const auto& reply) {
        const auto states = _root->GetBinding<PlayerStateService>();
        const auto world = states->Get<LivingWorldState>();
        UpdateLocationState(*world, reply.UpdatedLocationState);
        states->Set(world);
        // Nothing from this reply is booked through Spending, so the receipt is empty.
        return Receipt();
    };
    return _spending->Send(std::move(request), apply);
}

Task<Receipt> LivingWorldService::ClaimProgressionGoal(const CampaignNodeModel& chapter) {
    // Only uids go into the request, and the handler does not capture the chapter. It is looked up
    // again from the reply.
    LivingWorldClaimProgressionGoalRequest request;
    request.LocationUid = chapter.Location()->Uid();
    request.NodeUid = chapter.Uid();
    return _spending->Send(std::move(request), [this](const auto& reply) { return ApplyClaim(reply); });
}

Receipt LivingWorldService::ApplyClaim(const LivingWorldClaimProgressionGoalResponse& reply) const {
    // Booked before the chapter is looked up, so the player's gains count even if the node is
    // unknown here.
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::LivingWorld);
    auto* const chapter = dynamic_cast<CampaignNodeModel*>(_world->GetNode(reply.NodeUid));
    if (!chapter) return receipt;

    const CampaignNodeProgressionModel& progression = chapter->Progression();
    // Without progression data there are no goals, the loop below does not run, and the list of
    // tiers stays empty.
    const int goals = progression.Data() ? static_cast<int>(progression.Data()->Goals.size()) : 0;
    std::string tiers;
    // Tiers count from one, while the index to claim counts from zero. With a next index of 1
    // before the claim and 3 in the reply, tiers 2 and 3 are listed; in the first sector they end
    // in _Sector1_T2 and _Sector1_T3, joined by a comma. The loop needs the old index, so it must
    // run before the stored state is changed below.
    for (int tier = progression.NextGoalIndexToClaim() + 1; tier <= std::min(reply.NextIndexToClaim, goals);
         ++tier) {
        tiers += fmt::format("{}{}_Sector{}_T{}", tiers.empty() ? "" : ",",
                             OrEmpty(chapter->Location()->Data()->FriendlyName),
                             chapter->SectorModel()->Index() + 1, tier);
    }
    if (const auto stored = StoredStateOf(reply.LocationUid, reply.NodeUid)) {
        // The pointer leads to the entry within the stored state, so this writes to it directly.
        // InvokeUpdate then announces the change, in place of the Set that UnlockSector uses.
        stored->NextGoalIndexToClaim = reply.NextIndexToClaim;
        _root->GetBinding<PlayerStateService>()->InvokeUpdate<LivingWorldState>();
    }
    _root->GetBinding<ItemActionDi2Analytics>()->SendClaimProgressionGoalEvent(tiers, receipt.Deltas);
    return receipt;
}

Task<Receipt> LivingWorldService::ActivateChoiceNodes(std::string locationUid,
                                                      Handler<std::string> callback) {
    LivingWorldActivateChoiceNodeRequest request;
    request.LocationUid = std::move(locationUid);
    // The callback follows ApplyScan, so the new state is in place when the caller goes to the
    // node. It receives the uid even if no choice node was found for it.
    return _spending->Send(std::move(request), [this, callback](const auto& reply) {
        const Receipt receipt = ApplyScan(reply);
        callback(reply.ActivatedChoiceNodeUid);
        return receipt;
    });
}

Receipt LivingWorldService::ApplyScan(const LivingWorldActivateChoiceNodeResponse& reply) const {
    // The whole state is replaced first, so that booking and the node lookup work on the updated
    // world.
    _root->GetBinding<PlayerStateService>()->Set(reply.UpdatedState);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::LivingWorld);
    const auto* const found = dynamic_cast<ChoiceNodeModel*>(_world->GetNode(reply.ActivatedChoiceNodeUid));
    // Without a choice node the scan stays booked, but the refill time and the tracking are left
    // out.
    if (!found) return receipt;

    // A reply without a start time sets the scanner's timestamp to 0, so an older one does not
    // remain.
    _root->GetBinding<ResourceModel>()->ResourceState()->EnergyRefillTimestamps.Set(
        PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner),
        reply.EnergyRefillStartTimestamp.value_or(0));
    // The first event returns what was spent and the second reports it, so their order is fixed.
    const auto spent =
        _root->GetBinding<ItemActionDi2Analytics>()->SendSpawnChoiceMissionEvent(receipt.Deltas);
    _root->GetBinding<GameInteractionDi2Analytics>()->SendChoiceMissionScannerClickedEvent(*found, "common",
                                                                                           spent);
    return receipt;
}

// ---- States

std::shared_ptr<LivingWorldNodeState> LivingWorldService::StoredStateOf(std::string_view locationUid,
                                                                        std::string_view nodeUid) const {
    const auto world = _root->GetBinding<PlayerStateService>()->Get<LivingWorldState>();
    const auto location = Find(world->LocationStates, &LivingWorldLocationState::LocationUid, locationUid);
    // Shares the stored entry and does not copy it, so what a caller writes to it changes the
    // player's state. Null when the location or the node has none.
    return location ? Find(location->CampaignNodesStates, &LivingWorldNodeState::NodeUid, nodeUid) : nullptr;
}

std::shared_ptr<MissionState> LivingWorldService::GetMissionState(std::string_view locationUid,
                                                                  std::string_view nodeUid,
                                                                  std::string_view missionUid,
                                                                  MissionDifficulty difficulty) const {
    const auto node = StoredStateOf(locationUid, nodeUid);
    const auto mission =
        node ? Find(node->MissionStates, &MissionByDifficultyState::MissionUid, missionUid) : nullptr;
    // A node or mission without a stored state gives null without a log entry. Only a mission that
    // has a state but lacks this difficulty is logged as an error.
    if (!mission) return nullptr;
    const auto state = GetValueOrDefault(mission->StateByDifficulty, difficulty);
    if (!state) HvLogger::LogHvError(fmt::format("Could not find mission content state for {}", missionUid));
    return state;
}

void LivingWorldService::CloseNodeDetail() const {
    // Does nothing while the view is not there, so it can be called from any screen.
    if (const auto view = _root->GetBinding<NavigationManager>()->Model().GetView<LivingWorldView>())
        view->CloseAutoWinPanel();
}

}  // namespace Havrel
