/*
 * Folds a card open or shut by swapping two bodies and two arrows. Enabling, header presses and
 * presses on the collapsed body all end in OpenClosePanel, which also tells the subclass hook, the
 * listeners and the sound controller. Only presses scroll the surrounding list afterwards.
 */
#include "game/ui/widgets/switches/CollapsiblePanel.h"

#include <algorithm>

#include "client-kit/sound/HvSoundController.h"
#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CollapsiblePanel::Build(Builder<CollapsiblePanel>& ui) {
    const auto header =
        ui.AsColumn().On(Surface::Card).Row("Header").OnClick(&CollapsiblePanel::HeaderButtonPressed);
    header.Row("HeaderContent").Grow();
    ui->_expandedArrow = header.Icon("chevron-up", IconSize::Small).Tint(Theme::Accent);
    ui->_collapsedArrow = header.Icon("chevron-down", IconSize::Small).Tint(Theme::Accent).Hidden();
    ui->_expandedPanel = ui.Column("Expanded");
    ui->_collapsedPanel =
        ui.Column("Collapsed").Hidden().OnClick(&CollapsiblePanel::CollapsedPanelButtonPressed);
}

void CollapsiblePanel::Inject(IServiceProvider& services) { Fill(services, _soundController); }

void CollapsiblePanel::OpenClosePanel(bool open) {
    _expandedPanel->SetActive(open);
    _expandedArrow->SetActive(open);
    _collapsedPanel->SetActive(!open);
    _collapsedArrow->SetActive(!open);
    // Set before the hook and the event, so that both find the new state in IsOpen.
    IsOpen = open;
    OnPanelOpenClosed(open);
    StateChanged();
    if (_soundController)
        _soundController->Play(open ? Sound::CollapsableElementMaximize : Sound::CollapsableElementMinimize);
}

void CollapsiblePanel::HeaderButtonPressed() {
    OpenClosePanel(!IsOpen);
    if (IsOpen) BringIntoView();
}

void CollapsiblePanel::CollapsedPanelButtonPressed() {
    OpenClosePanel(true);
    BringIntoView();
}

void CollapsiblePanel::BringIntoView() const {
    auto* const list = GetGameObject()->GetComponentInParent<ScrollView>();
    if (!list) return;
    // The bodies have only just been swapped, so the layout must be brought up to date before the
    // bounds are measured.
    Layout::UpdateCanvases();
    const Rect view = list->View().LocalRect();
    const Rect own = list->BoundsInView(*GetRectTransform());
    // Its header stays in sight.
    const float way = std::min(view.YMin() - own.YMin(), view.YMax() - own.YMax());
    const float hidden = list->ContentBounds().Height - view.Height;
    // Dividing by the hidden height turns a distance into a share of the scroll range. With a view
    // from -300 to 300, a panel from -420 to 100 and 1000 hidden, way is min(120, 200) = 120 and
    // the position drops by 0.12. Were the panel's bottom at -700, the 200 left above it would be
    // the limit.
    if (way > 0 && hidden > 0) list->SetVerticalPosition(list->VerticalPosition() - way / hidden);
}

void CollapsiblePanel::CollapsePanel() {
    if (IsOpen) OpenClosePanel(false);
}

}  // namespace Havrel
