/*
 * Builds the frame that the filter and sort menus share. The scrim is added before the panel, so
 * it lies beneath it, and as a hit target it catches taps beside the panel.
 */
#include "game/ui/portraits/menus/ListMenu.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/lists/VirtualListPanel.h"

namespace Havrel {

Node::Box BuildListMenu(const Builder<VirtualListPanel>& ui, std::string_view title) {
    constexpr float BeyondAnyScreen = 2000;
    ui.AsOverlay().Cover().Hidden();
    const auto scrim = ui.Backdrop(Surface::Shade).Named("Scrim").Cover(BeyondAnyScreen);
    scrim->IsHitTarget = true;
    const auto panel = ui.Panel().Size(820, 1300);
    panel.Title(title).ContentX(Align::Center);
    ui->Scroll = panel.ScrollList();
    return panel;
}

}  // namespace Havrel
