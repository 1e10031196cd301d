/*
 * Lays the two roster pages over each other, with tabs to switch between them, and tells the page
 * in front that it is entered when the tab changes or the view gains focus.
 */
#include "game/features/roster/RostersView.h"

namespace Havrel {

void RostersView::Build(Builder<RostersView>& ui) {
    ui->Music = Music::MenuBackgroundMusicLayer1;
    const auto screen = ui.Screen();
    ui->Tabs = screen.Add<TabsComponent>("Tabs");
    const auto pages = screen.Overlay("Pages").Grow();
    screen.Area("Bar").Height(Theme::BottomBarHeight - Space::Large);
    const auto characters = pages.Add<Havrel::CharactersRosterTab>("CharacterList");
    const auto strongholds = pages.Add<Havrel::StrongholdRosterTab>("StrongholdList");
    ui->CharactersRosterTab = characters;
    ui->StrongholdRosterTab = strongholds;
    // Added in the order of RostersTabEnum, as EnterTab compares the tab's index with Characters,
    // which is 0.
    ui->Tabs->AddTab("Characters", "IDS_ROSTER_CHARACTERS_TITLE", characters);
    ui->Tabs->AddTab("Strongholds", "IDS_ROSTER_STRONGHOLDS_TITLE", strongholds);
}

void RostersView::OnCreated() { Tabs->TabUpdateAction += Bind<&RostersView::EnterTab>(this); }

void RostersView::EnterTab(int index) const {
    index == Characters ? CharactersRosterTab->OnEnterTab() : StrongholdRosterTab->OnEnterTab();
}

Routine RostersView::OnEnterView() {
    CharactersRosterTab->InitializeView();
    return TrackedView::OnEnterView();
}

Routine RostersView::OnGainFocus() {
    ViewGainedFocus();
    // Gaining focus needn't change the tab, so the page that is open is told here.
    EnterTab(Tabs->CurrentTabIndex());
    return TrackedView::OnGainFocus();
}

void RostersView::OnBackOut() {
    // With a menu open the key just closes it; the next press goes back.
    if (!CharactersRosterTab->CloseMenus()) BackPressed();
}

}  // namespace Havrel
