/*
 * Builds a status line and, under it, a row for each diagnostic with a button for either server.
 * The buttons raise Pressed directly with the values bound here, so the view holds no logic. An
 * answer comes back through SetServerStatusText.
 */
#include "game/shell/debug/ServerDebugMenuView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ServerDebugMenuView::Build(Builder<ServerDebugMenuView>& ui) {
    using enum Diagnostic;
    // A diagnostic added to the enum can't be started from the panel until it has a row here.
    static constexpr std::pair<Diagnostic, const char*> Rows[] = {
        {LoginVisitor, "Login"},        {RoundTrip, "RoundTrip"},       {PlayerState, "PlayerState"},
        {PlayerStateByNode, "ByNodes"}, {GameDataDatabase, "Database"}, {CheckGameDataVersion, "Version"}};
    const auto panel = ui.Hud().Panel().Pin(Align::End, Align::Start, {-125, -175});
    ui->_serverStatusLabel = panel.Note().Named("Status");
    for (const auto& [diagnostic, name] : Rows) {
        const auto row = panel.Row(name);
        row.Note(name).Grow();
        row.SecondaryButton("Real", "Real")
            .Compact()
            .OnClick(&ServerDebugMenuView::Pressed, diagnostic, Server::Real);
        row.SecondaryButton("Mock", "Mock")
            .Compact()
            .OnClick(&ServerDebugMenuView::Pressed, diagnostic, Server::Mock);
    }
}

}  // namespace Havrel
