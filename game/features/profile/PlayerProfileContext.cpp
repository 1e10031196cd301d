/*
 * Opens the profile screen and connects its two tabs, profile and settings, with their
 * controllers. LoadContext registers the view, binds the controllers, subscribes to the view's
 * events, and then sets the first tab, the badges and both bars. Later tab taps and returns of
 * focus both go through OnTabSelected, which tells the controller of that tab that it has been
 * entered.
 */
#include "game/features/profile/PlayerProfileContext.h"

#include "game/features/profile/screen/PlayerProfileTabController.h"
#include "game/features/profile/screen/PlayerProfileView.h"
#include "game/features/profile/settings/PlayerSettingsController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/notifications/IBadges.h"

namespace Havrel {
namespace {

// The enum's values serve as indices into the tab bar, so their order must match that of the tabs.
constexpr int ProfileTab = static_cast<int>(PlayerProfileTabEnum::PlayerProfile);
constexpr int SettingsTab = static_cast<int>(PlayerProfileTabEnum::Settings);

}  // namespace

void PlayerProfileContext::Preload(NavigationManager& navigation) {
    navigation.PreloadView<PlayerProfileView>();
}

Routine PlayerProfileContext::LoadContext() {
    using Self = PlayerProfileContext;
    GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::PlayerProfile});
    co_yield GoToAndRegisterView<PlayerProfileView>(this);
    // The view can be fetched only now, after the wait above has registered it.
    _view = GetBinding<PlayerProfileView>();
    // Both controllers are bound before any tab event is subscribed to, because OnTabSelected
    // looks them up.
    const auto profile =
        CreateAndBind<PlayerProfileTabController>(Ref<Context>(this), Ref(&_view->ProfileTab()));
    CreateAndBind<PlayerSettingsController>(Ref<Context>(this), Ref(&_view->SettingsTab()));

    const auto bottomBar = GetBinding<IBottomBar>();
    // The back key is handed to the bottom bar, so it takes the same way out as the close button
    // set up below.
    _view->BackOut += {this, [bottomBar] { bottomBar->OnBackTapped(); }};
    // Not once that has gone: who leaves uncovers the view for a moment, if another lies over it.
    _view->GainedFocus += {profile.Get(), [this] { OnGainedFocus(); }};
    _view->Tabs().TabButtonPressedAction += {this, [this](int index, bool) { OnTabSelected(index); }};
    _view->Tabs().SetCurrentTab(_forceOpenSettingsTab ? SettingsTab : ProfileTab);
    GetBinding<IBadges>()->Follow(Bind<&Self::ShowBadges>(this));
    GetBinding<ITopBar>()->ShowUsual(false);

    const auto leave = [this] { GetBinding<IHomeNavigationController>()->Leave(HomeScreen::PlayerProfile); };
    bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton, .BackAction = {this, leave}});
    co_yield Context::LoadContext();
}

// An index that is neither of the two tabs is ignored.
void PlayerProfileContext::OnTabSelected(int index) {
    if (index == ProfileTab) GetBinding<PlayerProfileTabController>()->OnEnterTab();
    if (index == SettingsTab) GetBinding<PlayerSettingsController>()->OnEnterTab();
}

void PlayerProfileContext::OnGainedFocus() {
    GetBinding<ITopBar>()->ShowUsual(false);
    // Enters the current tab anew, so its controller hears of a return to the screen as it does of
    // a tap.
    OnTabSelected(_view->Tabs().CurrentTabIndex());
}

// Each count goes to two places, the tab's button and the page behind it, so both have to be
// updated together.
void PlayerProfileContext::ShowBadges() {
    const auto badges = GetBinding<IBadges>();
    _view->Tabs().SetNotificationForTab(ProfileTab, badges->Count(Badge::Profile));
    _view->Tabs().SetNotificationForTab(SettingsTab, badges->Count(Badge::Settings));
    _view->ProfileTab().SetNotificationVisible(badges->Count(Badge::Profile));
    _view->SettingsTab().SetHelpNotificationBlip(badges->Count(Badge::Settings));
}

}  // namespace Havrel
