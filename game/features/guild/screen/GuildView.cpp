/*
 * Lays the guild's panels over one another and lets at most one be active. ShowPanel and HidePanel
 * change the list of opened panels, and ShowTopPanel then activates the last of them, or the main
 * panel when none is left. The top bar is hidden both when the view enters and when it gains
 * focus.
 */
#include "game/features/guild/screen/GuildView.h"

#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GuildView::Build(Builder<GuildView>& ui) {
    ui->Music = Music::MenuBackgroundMusicLayer2;
    const auto screen = ui.Screen();
    const auto panels = screen.Overlay("Panels").Grow();
    ui->_main = panels.Add<GuildMainPanel>("Main").Grow();
    ui->_browser = panels.Add<GuildBrowserPanel>("Browser").Grow().Hidden();
    ui->_profile = panels.Add<GuildProfilePanel>("Profile").Grow().Hidden();
    ui->_chat = panels.Add<GuildChatPanel>("Chat").Grow().Hidden();
    screen.Area("BottomBar").Height(Theme::BottomBarHeight - Space::Large);
    ui->_menu = screen.Add<ContextualMenu>("Menu").Cover().Hidden();
}

void GuildView::ShowPanel(Component& panel) {
    _opened.emplace_back(&panel);
    ShowTopPanel();
}

void GuildView::HidePanel(Component& panel) {
    // Takes the panel out wherever it lies in the list, so one beneath the top can go without
    // changing which panel shows.
    std::erase(_opened, Ref(&panel));
    ShowTopPanel();
}

void GuildView::ShowTopPanel() const {
    const Component* const top = _opened.empty() ? _main.Get() : _opened.back().Get();
    for (const Component* const panel :
         std::initializer_list<Component*>{_main.Get(), _browser.Get(), _profile.Get(), _chat.Get()})
        panel->GetGameObject()->SetActive(panel == top);
    // Left open, the menu would stay over a panel whose rows did not ask for it.
    _menu->Hide();
}

void GuildView::Inject(IServiceProvider& services) {
    GuildBaseView::Inject(services);
    Fill(services, _topBar);
}

Routine GuildView::OnEnterView() {
    HideTopBar();
    return GuildBaseView::OnEnterView();
}

Routine GuildView::OnGainFocus() {
    HideTopBar();
    return GuildBaseView::OnGainFocus();
}

// The first back closes an open menu; the next one reaches the base view.
void GuildView::OnBackOut() { _menu->IsActive() ? _menu->Hide() : GuildBaseView::OnBackOut(); }

void GuildView::HideTopBar() const {
    if (!_topBar) return;
    _topBar->HideBar();
    _topBar->TogglePortrait(false);
}

}  // namespace Havrel
