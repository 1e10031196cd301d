/*
 * Drives the hub of events: it fills the milestone tab, opens a panel for a milestone event and
 * sends the player on to other screens for challenges and stories. Open binds to the store's
 * events, shows the tabs and then carries out a command that was left for it. A pressed card and a
 * command for an event both end in OnEventEntryPressed, which picks the way by the kind of event.
 * The key of the open panel decides whether an expired event closes the panel or rebuilds the tab.
 */
#include "game/features/events/hub/EventHubController.h"

#include <fmt/format.h>
#include <optional>
#include <tuple>

#include "client-kit/sound/HvSoundController.h"
#include "core/events/Handler.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/Sound.h"
#include "game/features/events/hub/EventPanel.h"
#include "game/features/events/missions/MissionEventContent.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/modals/ScoringRulesPopup.h"
#include "models/events/EventsModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

// The later members read the field _context, as the parameter has been moved from by then, so
// _context must stay declared before them.
EventHubController::EventHubController(Ref<Context> context, Ref<EventHubView> view)
    : _context(std::move(context)),
      _view(std::move(view)),
      _events(_context->GetBinding<HubEventStore>()),
      _missions(_context) {}

void EventHubController::Open(const ScreenRequest&) {
    _context->GetBinding<ITopBar>()->ShowUsual(true);
    _context->GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::SimpleCloseLayout,
         .BackAction = Bind<&EventHubController::LeaveEventHub>(this)});
    _events->Load();
    _events->EventExpired += Bind<&EventHubController::OnEventExpired>(this);
    _events->AllEventsLoaded += Bind<&EventHubController::SetUpMilestonesTab>(this);
    _context->GetBinding<EventsModel>()->MilestoneEventStateUpdated +=
        {this, [this] { _view->Panel().UpdateMilestones(); }};

    // Before the tab is filled, since the view changes its backdrop for a tab only while the list
    // is active.
    _view->HidePanel();
    // Called at once too, for events that the store already holds; AllEventsLoaded fills the tab
    // again later.
    SetUpMilestonesTab();
    _view->SetFirstActiveTab();
    ReportEventHubVisit(*_context);
    // Last, because a command can leave the hub and so dispose this controller.
    ExecuteControllerCommands();
}

// Hands the view the whole list again, so it serves for loading, for an expiry and for the way
// back from the panel.
void EventHubController::SetUpMilestonesTab() {
    const auto milestones = _events->MilestoneEvents();
    _view->SetUpTab(EventHubTab::Milestone,
                    HubEventStore::List<HubEvent>(milestones.begin(), milestones.end()),
                    Bind<&EventHubController::OnEventEntryPressed>(this));
}

void EventHubController::ExecuteControllerCommands() {
    // Popped from the model, so a command runs once.
    const ControllerCommand command =
        _context->GetBinding<ControllerCommandsModel>()->PopControllerCommandIfControllerMatches(
            CommandTarget::EventHubController);
    if (command.Command == CommandGoToEvent && _events->Find(command.Parameter))
        return OnEventEntryPressed(command.Parameter);
    // With no milestones there is nothing to show here, so OpenTab runs even without a command and
    // looks for another screen.
    if (command.Command == OpenCharacterTab || command.Command == OpenMilestoneTab ||
        command.Command == OpenChallengeTab || _events->MilestoneEvents().empty())
        OpenTab(command.Command);
}

void EventHubController::OpenTab(const std::string& name) {
    const std::tuple<std::string_view, EventHubTab, bool> tabs[] = {
        {OpenCharacterTab, EventHubTab::Character, !_events->ThematicEvents().empty()},
        {OpenMilestoneTab, EventHubTab::Milestone, !_events->MilestoneEvents().empty()},
        {OpenChallengeTab, EventHubTab::Challenge, !_events->Challenges().empty()}};

    std::optional<EventHubTab> target;
    // The first tab with events is the fallback, and the named one replaces it if it has some. For
    // Challenge, with milestones and challenges but no stories, target goes from Milestone to
    // Challenge; with no challenges it stays Milestone.
    for (const auto& [tabName, tab, hasEvents] : tabs) {
        if (hasEvents && (!target || tabName == name)) target = tab;
    }
    if (target == EventHubTab::Milestone) return _view->SetCurrentTabIfActive(*target);
    if (!target)
        HvLogger::LogWarning(fmt::format("Trying to redirect to an empty event hub tab. [Tab: {}]", name));
    // Only milestones are shown here.
    const auto ways = _context->GetBinding<IHomeNavigationController>();
    // Disposes this controller, so ways is fetched before it and only locals are used after it.
    LeaveEventHub();
    if (target)
        ways->GoTo(*target == EventHubTab::Challenge ? HomeScreen::Challenge : HomeScreen::ThematicEvent);
}

// The key is read after LeaveEventHub, so it must not belong to this controller or its view. The
// card passes a copy, and a command is a local of its caller.
void EventHubController::OnEventEntryPressed(const std::string& key) {
    const std::shared_ptr<HubEvent> event = _events->Find(key);
    if (!event) return;
    if (const auto missions = std::dynamic_pointer_cast<MissionHubEvent>(event)) {
        const auto ways = _context->GetBinding<IHomeNavigationController>();
        LeaveEventHub();
        return ways->GoTo(
            {.Screen = missions->IsChallenge() ? HomeScreen::Challenge : HomeScreen::ThematicEvent,
             .EventId = key});
    }
    // Mission events have returned by now. A multiplied reward closes the hub, a milestone opens
    // its panel, and another kind is only marked.
    event->MarkAsSeen();
    if (dynamic_cast<const MultipliedRewardHubEvent*>(event.get())) return LeaveEventHub();
    if (dynamic_cast<const MilestoneHubEvent*>(event.get())) SetupPanel(event);
}

void EventHubController::SetupPanel(const std::shared_ptr<HubEvent>& event) {
    // Lets OnEventExpired know which event the panel shows.
    _panelKey = event->Key();
    const auto milestone = std::dynamic_pointer_cast<MilestoneHubEvent>(event);
    const auto missions = std::dynamic_pointer_cast<MissionHubEvent>(event);
    // Null for an event that is no milestone; the handler below is then made but not passed on.
    const auto model = milestone ? milestone->Objective : nullptr;
    const Handler<> openScoringRules(this, [this, model] {
        ShowMilestoneEventScoringRulesPopup(*_context->GetBinding<NavigationManager>(), model);
    });

    EventPanel& panel = _view->ShowPanel(*event);
    panel.Setup(event, milestone ? openScoringRules : Handler<>());
    if (milestone)
        panel.ShowMilestones().Initialize(
            model, {this, [this, model](int index) { Forget(ClaimMilestoneReward(model, index)); }});
    if (missions) SetUpMissions(panel, missions);

    using enum TopBarResourceEnum;
    const bool isChallenge = missions && missions->IsChallenge();
    const auto topBar = _context->GetBinding<ITopBar>();
    if (isChallenge) topBar->SetChallengeEventId(event->Model().Id());
    topBar->SetTopBarResources(isChallenge ? ChallengeToken : CampaignEnergy, Coins, Gems);
    topBar->TogglePortrait(false);
    _context->GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::SimpleCloseLayout,
         .BackAction = Bind<&EventHubController::OnEventPanelBackout>(this)});
}

void EventHubController::SetUpMissions(EventPanel& panel, const std::shared_ptr<MissionHubEvent>& event) {
    MissionEventContent& content = panel.ShowMissions();
    // Sets the index that the content already has, to make it draw the mission again. The auto-win
    // panel is given this to run.
    const Handler<> redraw(&content,
                           [&content] { content.SetFocusedMissionIndex(content.FocusedMissionIndex()); });
    content.Initialize(
        event,
        {.MissionStart = {this, [this, event](int index) { _missions.StartMission(event, index, {}); }},
         .AutoWin = {this,
                     [this, event, redraw](int index) {
                         _missions.ShowAutoWin(&_view->AutoWin(), event, index, redraw);
                     }},
         .RequirementPressed = {this, [this, event](int index) {
                                    _missions.ShowRequirements(_view->Requirements(),
                                                               event->MissionAt(index));
                                }}});
}

// The model is taken by value, so the coroutine shares its ownership while it waits for the claim.
Task<> EventHubController::ClaimMilestoneReward(std::shared_ptr<MilestoneEventModel> model,
                                                int milestoneIndex) {
    const Receipt receipt =
        co_await _context->GetBinding<ClaimService>()->ClaimMilestone(model, milestoneIndex);
    // A claim that is not done plays no sound.
    if (receipt.IsDone()) _context->GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
}

void EventHubController::OnEventPanelBackout() {
    // From here on an expiry rebuilds the tab instead of tapping back.
    _panelKey.clear();
    // The list must be active again before SetUpMilestonesTab, or the backdrop would keep the
    // panel's picture.
    _view->HidePanel();
    SetUpMilestonesTab();
    _context->GetBinding<ITopBar>()->ShowUsual(true);
}

void EventHubController::OnEventExpired(const std::string& key) {
    // Tapping back runs the action that SetupPanel gave the bar, so an expired panel closes as if
    // the player had backed out of it.
    key == _panelKey ? _context->GetBinding<IBottomBar>()->OnBackTapped() : SetUpMilestonesTab();
}

void EventHubController::LeaveEventHub() const {
    _context->GetBinding<IHomeNavigationController>()->Leave(HomeScreen::EventHub);
}

}  // namespace Havrel
