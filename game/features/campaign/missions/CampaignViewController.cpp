/*
 * Drives the screens of an opened chapter. A zoom into a chapter's node opens the chapter's head,
 * a press on a mission opens that mission's popup, and the popup's buttons lead on to battle, auto
 * win, a refill of wins or the roster. Both views open through a SingleView whose callback fills
 * the view and wires its events. The pressed mission is kept in `_mission`, which the popup's
 * handlers read later, while the chapter is asked for afresh through CurrentChapter().
 */
#include "game/features/campaign/missions/CampaignViewController.h"

#include <fmt/format.h>

#include "data/LivingWorldConfig.h"
#include "data/MissionData.h"
#include "data/MissionState.h"
#include "data/TutorialViewEnum.h"
#include "data/analytics/ClientContext.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/overlay/LivingWorldViewController.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/rewards/RewardPopup.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/SectorModel.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/Empty.h"

namespace Havrel {

CampaignViewController::CampaignViewController(Ref<Context> context)
    : MapController(context),
      _campaignView(context, "Campaign view is null"),
      _missionView(context, "Null Campaign Detailed Mission Node Popup View") {
    Hear(&CampaignViewController::OnMissionNodePressed);
    Hear(&CampaignViewController::OnPreZoomInCampaignNode);
    // This handler takes no parameter from which the event could be deduced, so the event has to
    // be named.
    Hear<PostZoomOutCampaignNodeEvent>(&CampaignViewController::OnZoomOutCampaignedNodeCompleted);
    Hear(&CampaignViewController::OnAutoWinCompleted);
}

void CampaignViewController::Dispose() {
    _missionView.Close();
    _campaignView.Close();
}

// ---- The chapter

void CampaignViewController::OnPreZoomInCampaignNode(const PreZoomInCampaignNodeEvent& event) {
    Get<ITopBar>()->HideBar();
    // When the head is still there on the way back from a battle, its progress is brought up to
    // date here, without waiting on the callback of Open() below.
    if (_campaignView.View() && _world->IsComingBackFromBattleOrPreBattle())
        _campaignView.View()->SetProgress();
    // The event is captured as a copy, so the callback stays valid even if it runs after this
    // handler has returned.
    _campaignView.Open({this, [this, event] { ShowCampaignView(event.Model); }});
}

// Runs as the callback of Open(), and so takes the view as present without a check.
void CampaignViewController::ShowCampaignView(const Ref<CampaignNodeModel>& chapter) {
    CampaignView& view = *_campaignView.View();
    view.ClaimPressed += {this, [this] { Forget(ClaimReward()); }};
    // The view's own back-out is handed to the bottom bar's back tap. What leaving means is set
    // further down, where the bar gets OnCampaignViewBackOut() as its back action.
    view.BackOut += Bind<&IBottomBar::OnBackTapped>(Get<IBottomBar>().Get());
    view.Show(chapter);

    // The index counts from 0 and the tracked name from 1, so the sector with index 2 is sent with
    // the ending "_Sector3".
    Get<GameInteractionDi2Analytics>()->SendOpenSectorEvent(
        fmt::format("{}_Sector{}", LocationName(), chapter->SectorModel()->Index() + 1), LocationName(),
        chapter->GetStarsForDifficulty(Difficulty), chapter->GetMaxStars());
    Get<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton,
         .BackAction = Bind<&CampaignViewController::OnCampaignViewBackOut>(this)});
    Get<ITopBar>()->HideBar();
}

// Started by the claim button and not awaited there. It ends quietly when there is no current
// chapter, when nothing can be claimed or when the receipt is not done, so the view changes only
// after a finished claim.
Task<> CampaignViewController::ClaimReward() {
    // Held in a local across the wait, so the node updated below is that of the claimed chapter
    // even if the current one has changed.
    const Ref<CampaignNodeModel> chapter = CurrentChapter();
    if (!chapter || !chapter->CanClaimProgressionReward()) co_return;
    const Receipt receipt = co_await Get<LivingWorldService>()->ClaimProgressionGoal(*chapter);
    if (!receipt.IsDone()) co_return;

    // The head may have closed during the wait, so it is looked up again here, and the map's node
    // is updated whether or not the head is still there.
    if (_campaignView.View()) _campaignView.View()->SetClaimedGoals();
    if (const auto* const node = Get<NodeService>()->GetNode<CampaignNode>(chapter.Get()))
        node->UpdateVisuals();
    // The rewards listed come from the receipt's deltas, not from the chapter's goals.
    ShowRewardPopup(*Get<NavigationManager>(), {.Title = "IDS_MISSION_REWARDS_TITLE",
                                                .Confirm = "IDS_FTUE_CONTINUE_TAP_DESC",
                                                .Rewards = Get<Spending>()->ToRewards(receipt.Deltas)});
}

// The event is published before the views close, with the chapter that is being left.
void CampaignViewController::OnCampaignViewBackOut() {
    _eventBus->Publish(BackOutCampaignViewEvent{CurrentChapter()});
    // DisplayMissionNodePopup() may have forbidden the updates, and the popup closes here without
    // passing through OnMissionPopupClosed(), so they are allowed again.
    Get<LivingWorldViewController>()->CanUpdateTopBar(true);
    _missionView.Close();
    _campaignView.Close();
}

void CampaignViewController::OnZoomOutCampaignedNodeCompleted() { _eventBus->Publish(ZoomedOutEntryEvent{}); }

// ---- A mission

std::string CampaignViewController::WhyLocked(const LivingWorldMissionModel& mission) const {
    // A reached mission can only be held back by its requirements, so the first unmet one gives
    // the text. A mission not yet reached gets the general text at the end.
    if (mission.IsReached(Difficulty)) {
        for (const auto& requirement : OrEmpty(mission.Mission()->Requirements)) {
            // Each requirement is asked about as a span of one, because a single question about
            // the whole list would not tell which one is unmet.
            if (const std::span one(&requirement, 1); !Get<RequirementService>()->AreRequirementsMet(one))
                return GetRequirementsLocalization(one, *Get<IDatabaseService>(), true);
        }
    }
    return LocalizationUtil::Localize("IDS_HOME_LOCK_MISSION_DESC");
}

// The order of the checks matters. A locked mission gets its floating text even while a popup is
// open, but a press on an unlocked one is then dropped, so that `_mission` does not change beneath
// the open popup.
void CampaignViewController::OnMissionNodePressed(const MissionNodePressedEvent& event) {
    if (!event.Model->IsMissionUnlocked(Difficulty)) return ShowFloatingText(WhyLocked(*event.Model));
    if (_missionView.IsOpen()) return;
    if (!CurrentChapter())
        return HvLogger::LogHvError("No campaign node selected before - cant open the mission node view");
    // Set before Open(), because DisplayMissionNodePopup() reads it.
    _mission = event.Model;
    _missionView.Open(Bind<&CampaignViewController::DisplayMissionNodePopup>(this));
}

void CampaignViewController::DisplayMissionNodePopup() {
    CampaignDetailedMissionNodePopupView& popup = *_missionView.View();
    // The difficulty comes with the popup's event here, while the other handlers use the fixed
    // one. `_mission` is read at the press, not when the handler is added.
    popup.AutoWinPressed += {this, [this](const auto&, MissionDifficulty difficulty) {
                                 _eventBus->Publish(OpenAutoWinViewEvent{_mission, difficulty});
                             }};
    popup.MissionStartPressed += Bind<&CampaignViewController::OnMissionStarted>(this);
    popup.ClosePressed += {this, [this] {
                               // The mission that he has started just before would go with it.
                               if (!Get<NavigationManager>()->Opener) OnMissionPopupClosed();
                           }};
    popup.RefreshWinsPressed += Bind<&CampaignViewController::OnRefreshWinsPressed>(this);
    popup.RosterRedirection += Bind<&CampaignViewController::RedirectToRosterFromMissionPopup>(this);
    // A mission without a refresh cost is shown with 0.
    popup.Initialize(CurrentChapter(), _mission, Difficulty, RefreshCost().value_or(0));

    // Keeps the overlay from updating the top bar while the popup is up. OnMissionPopupClosed()
    // and OnCampaignViewBackOut() lift this again.
    Get<LivingWorldViewController>()->CanUpdateTopBar(false);
    EnterTutorialView(TutorialViewEnum::CampaignMissionPopup);
}

void CampaignViewController::OnMissionStarted() {
    // Too little campaign energy ends the start here, before the mission service is called, and
    // this method leaves the popup open.
    if (!Get<UpsellService>()->CheckHasEnough(
            PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign),
            _mission->GetEntryCost(Difficulty), ClientContext::LivingWorld,
            OrEmpty(_mission->MissionData()->FriendlyName))) {
        return;
    }
    // Once the mission is completed on Normal, a replay skips both the narrative and the
    // cinematic. Until then each attempt asks for both.
    const bool isStoryTold = _mission->IsCompleted(MissionDifficulty::Normal);
    // The popup is not closed here. BackoutOfPreBattleView() does that if the player turns back.
    Get<LivingWorldService>()->StartMission(
        {.Node = _world->CurrentNode,
         .Mission = _mission->Mission(),
         .FactionUid = std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)),
         .Index = _mission->MissionIndex(),
         .Difficulty = Difficulty,
         .BackoutOfPrebattleAction = Bind<&CampaignViewController::BackoutOfPreBattleView>(this),
         .SkipNarrativeSequence = isStoryTold,
         .SkipCinematic = isStoryTold});
}

// Looks the state up at each call, so the cost follows what has changed since the popup opened.
// The current node and `_mission` must both be set.
std::optional<int> CampaignViewController::RefreshCost() const {
    const auto state = Get<LivingWorldService>()->GetMissionState(
        CurrentLocation().Uid(), _world->CurrentNode->Uid(), _mission->Mission()->Data.Uid, Difficulty);
    return state ? LivingWorldService::GetWinRefreshCost(
                       *state, *Get<IDatabaseService>()->GetConfig<LivingWorldConfig>())
                 : std::nullopt;
}

// The first step of a chain: the cost goes to AskForGems() with RefreshWins() as its action, and
// that in turn hands ShowWins() to the service. Without a cost the press does nothing.
void CampaignViewController::OnRefreshWinsPressed() {
    if (const std::optional<int> cost = RefreshCost())
        Get<UpsellService>()->AskForGems("IDS_MISSION_WINS_REFILL_POP_TITLE", *cost,
                                         ClientContext::LivingWorld,
                                         Bind<&CampaignViewController::RefreshWins>(this));
}

void CampaignViewController::RefreshWins() {
    Get<LivingWorldService>()->RefreshWins(CurrentLocation().Uid(), _world->CurrentNode->Uid(),
                                           *_mission->MissionData(), Difficulty,
                                           Bind<&CampaignViewController::ShowWins>(this));
}

void CampaignViewController::ShowWins(std::int64_t refreshCost) {
    // An auto win or a refill can finish after the popup has closed, and then there is nothing to
    // update.
    if (!_missionView.View()) return;
    // By now the popup may be that of another mission.
    _missionView.View()->UpdateRefreshCost(RefreshCost().value_or(refreshCost));
    _missionView.View()->UpdateAutoWins();
}

// Closes one layer at a time. If the overlay reports that it has closed its auto-win panel, the
// popup stays until the next close.
void CampaignViewController::OnMissionPopupClosed() {
    const auto overlay = Get<LivingWorldViewController>();
    if (overlay->View() && overlay->View()->CloseAutoWinPanel()) return;
    _missionView.Close();
    Get<ITopBar>()->HideBar();
    overlay->CanUpdateTopBar(true);
}

// Closes as the popup's own button does, but without that button's check of the navigation's
// `Opener`.
void CampaignViewController::BackoutOfPreBattleView() {
    _eventBus->Publish(BackOutPreBattleViewEvent{});
    OnMissionPopupClosed();
}

void CampaignViewController::RedirectToRosterFromMissionPopup() {
    OnMissionPopupClosed();
    // The command must be set before the controller is told to execute, as that call is given no
    // command of its own.
    Get<ControllerCommandsModel>()->SetCommand({CommandTarget::HomeContext, "GoToRoster", ""});
    Get<INavigationCommandController>()->ExecuteControllerCommands();
}

}  // namespace Havrel
