/*
 * Builds the screen with a tab strip and two scroll pages laid over each other, and tells
 * listeners when it gains focus. Each tab is registered with its page object, so the pages have to
 * be created before AddTab is called.
 */
#include "game/features/profile/screen/PlayerProfileView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PlayerProfileView::Build(Builder<PlayerProfileView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    const auto tabs = screen.Add<TabsComponent>("Tabs");
    ui->_tabsComponent = tabs;
    const auto pages = screen.Overlay("Pages").Grow();
    const auto profile = pages.ScrollList("ProfilePage").Grow();
    const auto settings = pages.ScrollList("SettingsPage").Grow();
    ui->_playerProfileTab = profile.Add<PlayerProfileTab>();
    ui->_settingsTab = settings.Add<PlayerSettingsTab>();
    tabs->AddTab("Profile", "IDS_PROFILE_TITLE", profile.Get<GameObject>());
    tabs->AddTab("Settings", "IDS_PROFILE_SETTINGS_TITLE", settings.Get<GameObject>());
}

Routine PlayerProfileView::OnGainFocus() {
    // The base routine is yielded first, so listeners hear of the focus after its work.
    co_yield TrackedView::OnGainFocus();
    GainedFocus();
}

}  // namespace Havrel
