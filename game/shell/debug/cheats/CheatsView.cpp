/*
 * Lays out the cheats screen and switches between its panels. Build makes a tab button and a
 * hidden panel for each area and keeps the panels in an array whose index is the button's
 * argument. Initialize needs the fields that Build wires; it hides the panels and passes the
 * binder to two of them.
 */
#include "game/shell/debug/cheats/CheatsView.h"

#include "game/shell/debug/cheats/CheatsPlayerDataPanel.h"
#include "game/shell/debug/cheats/CheatsSystemPanel.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CheatsView::Build(Builder<CheatsView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    const auto header = screen.Row();
    header.Title("Cheats").Grow().ContentX(Align::Start);
    header.SecondaryButton("AssetsViewer", "Assets").Compact().OnClick(&CheatsView::OnAssetsViewer);
    header.DangerButton("Close", "Close").Compact().OnClick(&CheatsView::OnClose);

    const auto tabs = screen.Grid(3, "Tabs");
    std::size_t count = 0;
    const auto addTab = [&](const char* name, const auto& panel) {
        // The button gets the count before the increment below, so tab and array slot agree:
        // Resources is 0, System is 5.
        tabs.PrimaryButton(name, name).Compact().OnClick(&CheatsView::ShowPanel, count);
        ui->_panels[count++] = panel.Grow().Hidden();
        return panel;
    };
    ui->_resourcesPanel = addTab("Resources", screen.Add<CheatsResourcePanel>());
    ui->_livingWorldPanel = addTab("World", screen.Add<CheatsLivingWorldPanel>());
    addTab("Player", screen.Add<CheatsPlayerDataPanel>());
    ui->_charactersPanel = addTab("Characters", screen.Add<CheatsCharactersPanel>());
    ui->_battlePanel = addTab("Battle", screen.Add<CheatsBattlePanel>());
    addTab("System", screen.Add<CheatsSystemPanel>());
}

void CheatsView::Initialize(Context& binder, int battleLoggerContextValue, int battleLoggerLogTypeValue) {
    // PanelCount matches no index in the loop, so every panel goes off.
    ShowPanel(PanelCount);
    _battlePanel->Initialize(binder, battleLoggerContextValue, battleLoggerLogTypeValue);
    _livingWorldPanel->Initialize(binder);
}

void CheatsView::ShowPanel(std::size_t index) {
    for (std::size_t panel = 0; panel < PanelCount; ++panel)
        Activate(_panels[panel], panel == index);
}

void CheatsView::OnClose() {
    // While the characters panel reports itself visible, Close goes to its info panel and the
    // close event isn't raised.
    if (_charactersPanel->IsVisible()) return _charactersPanel->HideCharacterInfoPanel();
    Events.CloseButtonPressed();
}

Routine CheatsView::OnLeaveView() {
    _resourcesPanel->Clear();
    return NavigationView::OnLeaveView();
}

}  // namespace Havrel
