/*
 * Runs the bottom bar from a stack of states, one for each screen that has put its own there. The
 * top state gives the layout, the actions for back and home, and whether leaving needs a question.
 * A tap on back or home is dropped while a context loads, may be held up by that question, then
 * takes the top state off, runs its action and shows what is on top afterwards. SetView ties the
 * bar to its view, and only there do badges and the recruitment button begin to follow their
 * sources.
 */
#include "game/shell/home/bars/BottomNavigationBarController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/features/Features.h"
#include "data/live-events/shop/ShopButtonEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/widgets/timers/Timer.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/TimerModel.h"

namespace Havrel {
namespace {

/// Null for a tab that is always there.
std::shared_ptr<const FeatureData> FeatureOf(const BottomTab& tab, Context& home) {
    return tab.Feature ? PseudoEnumConverter::GetData(*tab.Feature, *home.GetBinding<IDatabaseService>())
                       : nullptr;
}

}  // namespace

BottomNavigationBarController::BottomNavigationBarController(Ref<Context> home) : _home(std::move(home)) {}

BottomNavigationBarController::~BottomNavigationBarController() = default;

void BottomNavigationBarController::SetView(Ref<BottomNavigationBarView> view) {
    _view = std::move(view);
    _view->SetActions({.TabTapped = Bind<&BottomNavigationBarController::OnTabTapped>(this),
                       .CloseTapped = Bind<&BottomNavigationBarController::OnBackTapped>(this),
                       .HomeTapped = Bind<&BottomNavigationBarController::OnHomeTapped>(this)});
    for (const BottomTab& tab : BottomTabs) {
        // A tab whose feature is not active stays on the bar but can't be tapped. One whose
        // feature is not enabled is taken out of the layout by HandleFeatureFlags.
        if (const auto feature = FeatureOf(tab, *_home); feature && !IsActive(*feature)) {
            _view->TabOf(tab.Id)->Disable();
            _view->TabOf(tab.Id)->SetInteractable(false);
        }
    }
    // The view is kept from the home before.
    SetShown(_isShown);
    SetBottomBarInteractable(true);
    ForceChangeTab(ContextId::None, _layout);
    _home->GetBinding<FimbrelService>()->Follow(
        Bind<&BottomNavigationBarController::UpdateRecruitmentButton>(this));
    _home->GetBinding<IBadges>()->Follow(Bind<&BottomNavigationBarController::ShowBadges>(this));
}

void BottomNavigationBarController::ShowBadges() const {
    const auto badges = _home->GetBinding<IBadges>();
    for (const BottomTab& tab : BottomTabs)
        _view->TabOf(tab.Id)->ToggleNotification(badges->Count(tab.Badge));
}

void BottomNavigationBarController::UpdateRecruitmentButton() {
    const Ref<BottomNavigationBarButtonComponent> button = _view->TabOf(ContextId::Gacha);
    // Cleared before anything is looked up, so when the event has ended the early returns leave
    // neither effects nor a running timer behind.
    button->ClearFX();
    _recruitmentTimer.reset();
    const auto events = _home->GetBinding<FimbrelService>()->GetEvents<ShopButtonEvent>(Temporality::Present);
    if (events.empty() || !events.front()->Payload) return;

    const ShopButtonEventObject& news = *events.front()->Payload;
    if (!news.TextMessage.empty()) button->TextMessage().SetLocalizationKey(news.TextMessage);
    if (!news.Timer) return;
    // The interval is paired with the event's beginning, not with the present time, so coming home
    // again does not start the countdown afresh.
    const TimerData countdown(news.Timer->TimeIntervalInMinutes, events.front()->Actual.UtcBeginAt());
    _recruitmentTimer = std::make_unique<Timer>(std::make_shared<TimerModel>(countdown));
    // Bound before the timer starts, so that an end reported during the start is not missed.
    _recruitmentTimer->TimerComplete += Bind<&BottomNavigationBarButtonComponent::ClearFX>(button.Get());
    button->Timer().Show();
    _recruitmentTimer->StartTimer(&button->Timer());
}

void BottomNavigationBarController::Restore(const Snapshot& snapshot) {
    DropQuestion();
    // Only cuts the stack down. Saved at depth 1 and restored at depth 3, it loses the upper two;
    // states popped since the save don't come back.
    if (_states.size() > snapshot.Depth) _states.resize(snapshot.Depth);
    SetShown(snapshot.IsShown);
    ForceChangeTab(ContextId::None, snapshot.Layout);
}

void BottomNavigationBarController::SetShown(bool isShown) {
    // Remembered even apart from the view, as SetView applies it to the view it is given.
    _isShown = isShown;
    Activate(_view, isShown);
}

void BottomNavigationBarController::SetBottomBarInteractable(bool isInteractable) {
    if (_view) _view->SetInteractable(isInteractable);
}

void BottomNavigationBarController::TriggerRadarSearch(bool withPing) {
    if (_view) _view->TriggerRadarSearch(withPing);
}

void BottomNavigationBarController::ToggleBottomButtonResourceEventMultiplierIndicator(bool isVisible,
                                                                                       ContextId tab) {
    // The mark may belong on another tab's button: the row found for this tab names it in
    // MarkedTab. Without a view or a row nothing happens.
    const auto row = std::ranges::find(BottomTabs, tab, &BottomTab::Id);
    if (auto* const button = _view && row != BottomTabs.end() ? _view->TabOf(row->MarkedTab) : nullptr)
        button->ToggleRewardMultiplierObject(isVisible);
}

void BottomNavigationBarController::SetBottomBarState(BottomBarState state) {
    // Has to come before the push, which moves the state away.
    ForceChangeTab(state.ForcedTab, state.Layout);
    // A state that ignores the stack changes only the look. If A is on the stack and B comes this
    // way, the bar looks like B, but back still runs A's action.
    if (!state.IgnoreStack) _states.push_back(std::move(state));
}

void BottomNavigationBarController::ForceChangeTab(ContextId tab, ButtonLayout layout) {
    // Kept as it was asked for, before features are taken out, so Save and Restore pass on the
    // full layout and it is filtered anew each time it is shown.
    _layout = layout;
    if (_view) _view->SetLayout(HandleFeatureFlags(layout));
    Animate(tab);
}

void BottomNavigationBarController::Animate(ContextId tab) {
    if (_view) _view->Select(tab);
}

void BottomNavigationBarController::PopBottomBarState(bool setLayout) {
    if (_states.empty()) return HvLogger::LogWarning("No bottom bar states in stack");
    DropQuestion();
    _states.pop_back();
    // Without setLayout the bar keeps the look of the popped state until something else sets one.
    if (setLayout) ShowTopState();
}

void BottomNavigationBarController::ClearBottomBarStack(bool setLayout) {
    DropQuestion();
    _states.clear();
    if (setLayout) SetRootLayout();
}

void BottomNavigationBarController::ShowConfirmation(bool show) {
    // The mark belongs to the top state and goes with it, so the screen below is not asked about.
    // On an empty stack the call does nothing.
    if (!_states.empty()) _states.back().NeedsConfirmation = show;
}

bool BottomNavigationBarController::IgnoresTap(std::string_view way) const {
    const bool isLoading = _home->GetBinding<HomeNavigationController>()->IsLoading();
    if (isLoading)
        HvLogger::LogWarning(fmt::format("Navigation ignored because context is loading ({})", way));
    return isLoading;
}

// The context that opens selects its tab, so one that leads nowhere stays unselected.
void BottomNavigationBarController::OnTabTapped(ContextId tab) {
    const auto navigation = _home->GetBinding<HomeNavigationController>();
    if (IgnoresTap(fmt::format("GoTo{}", tab == ContextId::ItemShop ? "Shop" : ToString(tab)))) return;
    if (tab == ContextId::ItemShop) {
        _home->GetBinding<ShopService>()->OpenItemShop("main_menu");
    } else {
        navigation->SwitchContext(tab);
    }
    // Reported only for a tap that was let through, after the navigation has been asked for.
    ContextButtonPressed(tab);
}

void BottomNavigationBarController::DropQuestion() {
    // The member is emptied before the popup closes, so a call that comes back here from Close
    // finds nothing to close twice. A popup that is already gone locks to null.
    if (const auto question = std::exchange(_question, {}).lock()) question->Close();
}

void BottomNavigationBarController::AfterConfirmation(const Handler<>& leave) {
    // The back key works under the cover, too, where the screen that it would leave is on its way out.
    if (IgnoresTap("Back")) return;
    // What he has just opened from that screen would go with it.
    if (_home->GetBinding<NavigationManager>()->Opener) return;
    if (!NeedsConfirmation()) return leave();
    // Holds its own copy of leave, since the reference ends with this call and the answer comes
    // later.
    const auto agree = [this, leave] {
        // Forgotten before leaving, because the screen's action may pop its state, and
        // DropQuestion would then close the popup whose button is just being handled.
        _question.reset();
        leave();
    };
    _question = ShowTwoChoicesModal(*_home->GetBinding<NavigationManager>(),
                                    {.Title = LocalizationUtil::Localize("IDS_GLOBAL_POP_DISCARD_TITLE"),
                                     .Description = LocalizationUtil::Localize("IDS_GLOBAL_POP_DISCARD_DESC"),
                                     .PrimaryButtonText = LocalizationUtil::Localize("IDS_GLOBAL_YES_BTN"),
                                     .SecondaryButtonText = LocalizationUtil::Localize("IDS_GLOBAL_NO_BTN"),
                                     .PrimaryCallback = {this, agree}});
}

void BottomNavigationBarController::ExecuteBackTapped() {
    const auto left = TakeStateToLeave();
    if (!left) return;
    // The state is off the stack by now, so an action that pops again would take the one below it.
    // A state without an action falls back on the NavigationManager.
    left->BackAction ? left->BackAction() : _home->GetBinding<NavigationManager>()->BackOut();
    // Comes after the action, so it shows whatever that has pushed or popped.
    ShowTopState();
}

void BottomNavigationBarController::ExecuteHomeTapped() {
    const auto left = TakeStateToLeave();
    if (!left) return;
    left->HomeAction ? left->HomeAction() : GoToMainHub();
    ShowTopState();
}

std::optional<BottomBarState> BottomNavigationBarController::TakeStateToLeave() {
    const NavigationModel& views = _home->GetBinding<NavigationManager>()->Model();
    // Until it has gone, a screen that he has left takes the key, too, and would lead on from the one below.
    const bool isLeaving = _states.empty() || views.CurrentView() == _left;
    // After a back from view V, _left is V. A second back while V is still current and the queue
    // holds something is dropped; once the queue is empty it goes through. An empty stack waits
    // for the queue in the same way.
    if (isLeaving && !views.NavigationQueue.empty()) return std::nullopt;
    _left = views.CurrentView();
    if (_states.empty()) {
        HvLogger::LogError("Trying to back out with empty bottom bar stack.");
        // The callers get nothing and stop, so this is the only move made for an empty stack.
        GoToMainHub();
        return std::nullopt;
    }
    // Moved out before the pop, as its actions are still to be run.
    BottomBarState left = std::move(_states.back());
    _states.pop_back();
    _home->GetBinding<HvSoundController>()->Play(Sound::ButtonTapNegative);
    return left;
}

void BottomNavigationBarController::ShowTopState() {
    _states.empty() ? SetRootLayout() : ForceChangeTab(ContextId::None, _states.back().Layout);
}

void BottomNavigationBarController::SetRootLayout() {
    const auto ways = _home->GetBinding<IHomeNavigationController>();
    // The first active row in the order of BottomTabs wins, and the main hub is selected when
    // there is none.
    const auto active =
        std::ranges::find_if(BottomTabs, [&](const BottomTab& tab) { return ways->IsContextActive(tab.Id); });
    ForceChangeTab(active == BottomTabs.end() ? ContextId::MainHub : active->Id, ButtonLayout::BasicLayout);
}

ButtonLayout BottomNavigationBarController::HandleFeatureFlags(ButtonLayout layout) const {
    for (const BottomTab& tab : BottomTabs) {
        // A tab without a feature is never taken out.
        if (const auto feature = FeatureOf(tab, *_home); feature && !feature->IsEnabled)
            layout = Without(layout, tab.Button);
    }
    return layout;
}

}  // namespace Havrel
