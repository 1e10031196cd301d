/*
 * Runs the quests screen from opening to leaving: it fills the view, refreshes it when the models
 * report changes, claims rewards and leads the player to where a task can be done. Open sets up
 * the services and subscriptions, and ShowQuests hands the view its data along with handlers that
 * come back to this controller. Claims are coroutines started from those handlers and not waited
 * for. Going to a task or leaving closes the screen and disposes this controller, so whatever is
 * needed afterwards must be taken from the parent context beforehand.
 */
#include "game/features/quests/QuestsViewController.h"

#include "client-kit/sound/HvSoundController.h"
#include "core/events/Handler.h"
#include "data/FeatureData.h"
#include "data/NavigationTrigger.h"
#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveStateType.h"
#include "data/SaleType.h"
#include "data/ShopTabType.h"
#include "data/TutorialViewEnum.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/features/Features.h"
#include "data/localization/LocalizationUtil.h"
#include "data/presentation/sounds/Sound.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/quests/QuestTargets.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/modals/ScoringRulesPopup.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/navigation/notices/IGameNotice.h"
#include "game/ui/navigation/rewards/ShowClaimedRewards.h"
#include "models/events/EventsModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/objectives/TaskModel.h"
#include "models/requirements/RequirementTexts.h"
#include "models/shop/ShopModel.h"
#include "models/shop/ShopModels.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

using PseudoEnums::Feature;

// A sale type takes precedence over a shop tab. Only a task that names a valid tab and no sale
// type opens that tab directly; in the other cases the item shop looks up the tab and section for
// the sale type, even when that is None.
void OpenShopFor(const TaskModel& task, ShopService& shop, const ShopModel& itemShop) {
    const auto* const sale = task.GetParameter(ObjectiveParameterType::Purchase);
    const auto* const tab = task.GetParameter(ObjectiveParameterType::ShopTabType);
    const auto tabType =
        tab ? PseudoEnumConverter::Convert<PseudoEnums::ShopTab>(tab->Uid()) : PseudoEnums::ShopTab::Invalid;
    const SaleType saleType = sale ? sale->As<SaleType>() : SaleType::None;
    if (saleType == SaleType::None && tabType != PseudoEnums::ShopTab::Invalid)
        return shop.OpenItemShop("quests", tabType);

    const ShopNavigationIds place = itemShop.GetNavigationIds(saleType);
    shop.OpenItemShop("quests", place.TabId, place.SectionId);
}

}  // namespace

void QuestsViewController::Open(const ScreenRequest& request) {
    const auto bottomBar = _context->GetBinding<IBottomBar>();
    bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&QuestsViewController::Leave>(this)});
    // The events are loaded and the notification counts updated before Follow is given the
    // callback that shows both.
    _context->GetBinding<HubEventStore>()->Load();
    _context->GetBinding<ObjectiveService>()->UpdateQuestNotifications();
    // The tab is copied into the handler because the request is only a reference and may be gone
    // by the time the handler runs.
    _context->GetBinding<FimbrelService>()->Follow(
        {this, [this, tab = request.QuestTab] { ShowQuests(tab); }});
    ListenToModels();

    _context->GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::Quests});
    _context->GetBinding<GameInteractionDi2Analytics>()->SendQuestClickedEvent();
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) {
        // Subscribed before the tutorial is told that the view was entered, so that a start raised
        // by that very call is heard as well.
        tutorial->StartedByRequirementChange +=
            Bind<&QuestsViewController::OnTutorialStartedByRequirementChange>(this);
        tutorial->OnEnterView(TutorialViewEnum::QuestsView);
    }
}

// The view keeps the player's tab if it is already open, so on a repeated call the tab passed here
// has no effect.
void QuestsViewController::ShowQuests(QuestType tab) {
    const auto navigation = _context->GetBinding<NavigationManager>();
    _view->InitializeView({
        .Quests = _context->GetBinding<QuestsModel>(),
        .Notifications = _context->GetBinding<NotificationModel>(),
        .HasBattlePass = _context->GetBinding<BattlePassService>()->IsOpen(),
        .HasMilestones = IsActive(*_context, Feature::MilestoneEvent),
        .MilestoneEvents = _context->GetBinding<HubEventStore>()->MilestoneEvents(),
        .QuestTypeTabToShow = tab,
        .QuestButtonAction = Bind<&QuestsViewController::ExecuteQuestButtonAction>(this),
        .ClaimAllButtonAction = {this, [this](QuestType type) { Forget(ClaimAllQuestsOfType(type)); }},
        .OnBattlePassUnavailable = Bind<&QuestsViewController::ShowBattlePassUnavailableFloatingText>(this),
        .Milestones = {.Claim = {this,
                                 [this](const auto& event, int threshold) {
                                     Forget(ClaimMilestoneReward(event, threshold));
                                 }},
                       .GoTo = Bind<&QuestsViewController::ExecuteMilestoneGoToButton>(this),
                       .ScoringRules = {this,
                                        [navigation](const auto& event) {
                                            ShowMilestoneEventScoringRulesPopup(*navigation,
                                                                                event->Objective);
                                        }}},
    });
}

// Quest changes redraw the quest pages and milestone changes only the milestone list; both paths
// also refresh the badges and the claim-all button. An expired event is passed on by its id so
// that the list can deal with that one before the general refresh.
void QuestsViewController::ListenToModels() {
    // It follows every change of the quests, once they have been told which of them are active.
    _context->GetBinding<NotificationModel>()->QuestNotificationsUpdated +=
        {this, [this] { _view->UpdateQuestViews(); }};
    _context->GetBinding<QuestsModel>()->ModelUpdated +=
        {this, [this](const QuestTimestamps&) { _view->UpdateQuestViews(); }};

    const auto events = _context->GetBinding<EventsModel>();
    events->MilestoneEventStateUpdated += {this, [this] { _view->UpdateMilestones(); }};
    events->MilestoneEventExpired +=
        {this, [this](const std::string& id) { _view->RefreshMilestonesAfterEventExpired(id); }};
}

// The view sends only an id, and the quest is looked up when the button is pressed. An id that is
// no longer known does nothing. A quest in progress leads to its task, and one in any other state
// goes to the claim service.
void QuestsViewController::ExecuteQuestButtonAction(const std::string& questId) {
    // This local pointer keeps the quest, and with it the task that GoTo receives by reference,
    // alive while the screen closes.
    const auto quest = GetValueOrDefault(_context->GetBinding<QuestsModel>()->AllQuestModelsById(), questId);
    if (!quest) return;
    if (quest->GetStateType() == ObjectiveStateType::InProgress) return GoTo(quest->Task());
    Forget(ClaimReward(quest));
}

// Unlike the quest button this never claims: a milestone that is not in progress is left alone,
// since claiming has its own handler with a threshold.
void QuestsViewController::ExecuteMilestoneGoToButton(const std::shared_ptr<MilestoneHubEvent>& event) {
    if (event->Model().GetStateType() == ObjectiveStateType::InProgress) GoTo(event->Model().Task());
}

// The quest is taken by value so that the coroutine still holds it after waiting.
Task<> QuestsViewController::ClaimReward(std::shared_ptr<QuestModel> quest) {
    const Task<Receipt> claim = _context->GetBinding<ClaimService>()->ClaimQuest(quest);
    // Refreshed between starting the claim and waiting for it, so the view does not have to wait
    // for the answer to show what starting it changed.
    _view->UpdateQuestViews();
    const Receipt receipt = co_await claim;
    // A claim that did not go through ends here, with no sound, rewards or notice.
    if (!receipt.IsDone()) co_return;

    // A popup would cover what the tutorial points at next.
    if (quest->Id() == StaticDataUids::Tutorial::FtueQuestId &&
        _context->GetBinding<TutorialModel>()->IsInTutorial()) {
        _context->GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
    } else {
        ShowClaimedRewards(*_context, receipt.Deltas);
    }
    _context->GetBinding<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::Quest);
}

// Success only plays a sound; there is no popup as there is when all milestones are claimed
// together. The view is not refreshed here either, as that is left to the subscriptions on
// EventsModel.
Task<> QuestsViewController::ClaimMilestoneReward(std::shared_ptr<MilestoneHubEvent> event, int threshold) {
    const Receipt receipt =
        co_await _context->GetBinding<ClaimService>()->ClaimMilestone(event->Objective, threshold);
    if (receipt.IsDone()) _context->GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
}

// Milestones have a claim call of their own, while every other type is claimed by its type. The
// rewards arrive in a single receipt and are shown together.
Task<> QuestsViewController::ClaimAllQuestsOfType(QuestType type) {
    const auto claims = _context->GetBinding<ClaimService>();
    const Task<Receipt> claim =
        type == QuestType::Milestone ? claims->ClaimAllMilestones() : claims->ClaimQuestsOfType(type);
    // Only a claim still under way needs the waiting state. If it has finished by now, switching
    // the milestone claims off would come too late to mean anything.
    if (!claim.IsCompleted()) _view->UpdateQuestViewsPostClaimAll(type);
    const Receipt receipt = co_await claim;
    if (!receipt.IsDone()) co_return;

    ShowClaimedRewards(*_context, receipt.Deltas);
    // The quest notice is raised for quests only; claimed milestones stop at the rewards.
    if (type != QuestType::Milestone)
        _context->GetBinding<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::Quest);
}

// The order matters: the target and the services are fetched first, then the screen is left, then
// the commands run. After Leave only locals, the parent context and the caller's task are used,
// never a member. An empty target, as for a feature that is switched off, still closes the screen
// and then executes an empty list.
void QuestsViewController::GoTo(const TaskModel& task) {
    // The parent context is used because it is not the one being closed, and its bindings are
    // needed after Leave.
    Context& home = *_context->ParentContext();
    NavigationTarget target = GetControllerCommands(task, *home.GetBinding<IDatabaseService>());
    const auto commands = home.GetBinding<INavigationCommandController>();
    // A refused first command keeps the quests screen open. Only the front one is asked about, so
    // it stands for the whole target.
    if (!target.Commands.empty() && commands->Refuses(target.Commands.front())) return;
    Leave();

    // What only the map can carry out waits there until it is open.
    const bool isForMap =
        target.Context == ContextId::LivingWorld &&
        (target.Commands.empty() || target.Commands.front().Controller != CommandTarget::HomeContext);
    home.GetBinding<ControllerCommandsModel>()->SetCommands(std::move(target.Commands));
    if (target.Context == ContextId::ItemShop) {
        OpenShopFor(task, *home.GetBinding<ShopService>(), *home.GetBinding<ShopModels>()->ItemShopModel);
    } else if (isForMap) {
        home.GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::LivingWorld);
    } else {
        commands->ExecuteControllerCommands();
    }
}

// Also the back action of the bottom bar, so closing by hand and leaving for a task take the same
// path.
void QuestsViewController::Leave() const {
    _context->GetBinding<IHomeNavigationController>()->Leave(HomeScreen::Quests);
}

// Picks the text that best explains the locked tab. The general "disabled" text stands unless a
// season is running and the battle pass quests are released. Then quests that are not enabled give
// "coming soon", and enabled ones give the pass's requirements, if it has any.
void QuestsViewController::ShowBattlePassUnavailableFloatingText() const {
    const auto pass = FeatureOf(*_context, Feature::BattlePass);
    const auto quests = FeatureOf(*_context, Feature::BattlePass_Quest);
    const auto seasons = _context->GetBinding<BattlePassService>();
    // The pass may have opened since the view was filled, in which case there is nothing to
    // explain.
    if (seasons->IsOpen()) return;
    const bool isRunning = seasons->HasActiveBattlePass();

    std::string text = LocalizationUtil::Localize("IDS_BP_LOCK_DISABLED_DESC");
    if (isRunning && quests && quests->IsReleased) {
        if (!quests->IsEnabled) {
            text = LocalizationUtil::Localize("IDS_HOME_COMINGSOON_TITLE");
        } else if (pass && !pass->Requirements.empty()) {
            text = GetRequirementsLocalization(pass->Requirements, *_context->GetBinding<IDatabaseService>(),
                                               true);
        }
    }
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

// Only this one tutorial closes the screen; any other that starts leaves it open.
void QuestsViewController::OnTutorialStartedByRequirementChange(const std::string& tutorialUid) const {
    // It begins outside the screen.
    if (tutorialUid == StaticDataUids::Tutorial::FtueLocation) Leave();
}

}  // namespace Havrel
