#include "game/shell/home/bars/BottomNavigationBarController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/features/Features.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"

namespace Havrel {
namespace {

/// Null for a tab that is always there.
std::shared_ptr<const FeatureData> FeatureOf(const BottomTab& tab, Context& home) {
    return tab.Feature ? PseudoEnumConverter::GetData(*tab.Feature, *home.GetBinding<IDatabaseService>())
                       : nullptr;
}

}  // namespace

void BottomNavigationBarController::SetView(Ref<BottomNavigationBarView> view) {
    _view = std::move(view);
    _view->SetActions({.TabTapped = Bind<&BottomNavigationBarController::OnTabTapped>(this),
                       .CloseTapped = Bind<&BottomNavigationBarController::OnBackTapped>(this),
                       .HomeTapped = Bind<&BottomNavigationBarController::OnHomeTapped>(this)});
    for (const BottomTab& tab : BottomTabs) {
        if (const auto feature = FeatureOf(tab, *_home); feature && !IsActive(*feature)) {
            _view->TabOf(tab.Id)->Disable();
            _view->TabOf(tab.Id)->SetInteractable(false);
        }
    }
}

void BottomNavigationBarController::SetShown(bool isShown) const {
    if (_view) _view->GetGameObject()->SetActive(isShown);
}

void BottomNavigationBarController::SetBottomBarInteractable(bool isInteractable) const {
    if (_view) _view->SetInteractable(isInteractable);
}

void BottomNavigationBarController::ToggleBottomButtonNotification(
    ContextId tab, const InGameNotification& notification) const {
    if (auto* const button = _view ? _view->TabOf(tab) : nullptr) button->ToggleNotification(notification);
}

void BottomNavigationBarController::SetBottomBarState(State state, ContextId forcedTab) {
    ForceChangeTab(forcedTab, state.Layout);
    _states.push_back(std::move(state));
}

void BottomNavigationBarController::ForceChangeTab(ContextId tab, ButtonLayout layout) const {
    if (!_view) return;
    _view->SetLayout(HandleFeatureFlags(layout));
    _view->Select(tab);
}

void BottomNavigationBarController::PopBottomBarState(bool setLayout) {
    if (_states.empty()) return HvLogger::LogWarning("No bottom bar states in stack");
    _states.pop_back();
    if (setLayout) ShowTopState();
}

void BottomNavigationBarController::ClearBottomBarStack(bool setLayout) {
    _states.clear();
    if (setLayout) SetRootLayout();
}

void BottomNavigationBarController::TrimStateStackFromViewType(ViewType viewType) {
    const auto found = std::find_if(_states.rbegin(), _states.rend(), [&](const State& state) {
        return state.DiscardableViewType == viewType;
    });
    if (found == _states.rend()) return;
    const auto above = _states.erase(std::prev(found.base()));
    if (above != _states.end()) above->BackAction = Bind<&BottomNavigationBarController::GoToMainHub>(this);
}

// The context that opens selects its tab, so one that leads nowhere stays unselected.
void BottomNavigationBarController::OnTabTapped(ContextId tab) {
    const auto navigation = _home->GetBinding<HomeNavigationController>();
    if (navigation->IsLoading()) return HvLogger::LogWarning("Navigation ignored because context is loading");
    if (tab == ContextId::ItemShop && _home->HasBinding<IEconomyScreens>())
        return _home->GetBinding<ShopService>()->OpenItemShop("main_menu");
    navigation->SwitchContext(tab);
}

void BottomNavigationBarController::AfterConfirmation(const Handler<>& leave) const {
    if (!_needsConfirmation) return leave();
    ShowTwoChoicesModal(*_home->GetBinding<NavigationManager>(),
                        {.Title = LocalizationUtil::Localize("IDS_GLOBAL_POP_DISCARD_TITLE"),
                         .Description = LocalizationUtil::Localize("IDS_GLOBAL_POP_DISCARD_DESC"),
                         .PrimaryButtonText = LocalizationUtil::Localize("IDS_GLOBAL_YES_BTN"),
                         .SecondaryButtonText = LocalizationUtil::Localize("IDS_GLOBAL_NO_BTN"),
                         .PrimaryCallback = leave});
}

void BottomNavigationBarController::ExecuteBackTapped() {
    const auto left = TakeStateToLeave();
    if (!left) return;
    left->BackAction ? left->BackAction() : _home->GetBinding<NavigationManager>()->BackOut();
    ShowTopState();
}

void BottomNavigationBarController::ExecuteHomeTapped() {
    const auto left = TakeStateToLeave();
    if (!left) return;
    left->HomeAction ? left->HomeAction() : GoToMainHub();
    SetRootLayout();
}

std::optional<BottomNavigationBarController::State> BottomNavigationBarController::TakeStateToLeave() {
    if (_states.empty()) {
        HvLogger::LogError("Trying to back out with empty bottom bar stack.");
        GoToMainHub();
        return std::nullopt;
    }
    State left = std::move(_states.back());
    _states.pop_back();
    _needsConfirmation = false;
    _home->GetBinding<HvSoundController>()->Play(Sound::ButtonTapNegative);
    return left;
}

void BottomNavigationBarController::ShowTopState() const {
    _states.empty() ? SetRootLayout() : ForceChangeTab(ContextId::None, _states.back().Layout);
}

void BottomNavigationBarController::SetRootLayout() const {
    const bool isOnMap =
        _home->GetBinding<HomeNavigationController>()->IsContextActive(ContextId::LivingWorld);
    ForceChangeTab(isOnMap ? ContextId::LivingWorld : ContextId::MainHub, ButtonLayout::BasicLayout);
}

ButtonLayout BottomNavigationBarController::HandleFeatureFlags(ButtonLayout layout) const {
    for (const BottomTab& tab : BottomTabs) {
        if (const auto feature = FeatureOf(tab, *_home); feature && !feature->IsEnabled)
            layout = Without(layout, tab.Button);
    }
    return layout;
}

}  // namespace Havrel
