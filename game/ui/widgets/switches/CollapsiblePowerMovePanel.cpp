/*
 * Folds an ability card and tells its owner which tab to fill in. Opening goes through
 * OpenPanelOn, closing through ClosePanel; both switch the objects first and raise their event
 * afterwards. The chosen index outlives closing, so a header press reopens the same tab.
 */
#include "game/ui/widgets/switches/CollapsiblePowerMovePanel.h"

#include "client-kit/sound/HvSoundController.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CollapsiblePowerMovePanel::Build(Builder<CollapsiblePowerMovePanel>& ui) {
    ui.AsColumn().On(Surface::Card);
    const auto header = ui.Row("Header").OnClick(&CollapsiblePowerMovePanel::HeaderButtonPressed);
    header.Row("HeaderContent").Grow();
    ui->_expandedArrow = header.Icon("chevron-up", IconSize::Small).Tint(Theme::Accent);
    ui->_collapsedArrow = header.Icon("chevron-down", IconSize::Small).Tint(Theme::Accent).Hidden();
    ui->_expandedPanel = ui.Column("Expanded");
    ui->_collapsedPanel = ui.Column("Collapsed").Hidden();
}

void CollapsiblePowerMovePanel::Inject(IServiceProvider& services) { Fill(services, _soundController); }

void CollapsiblePowerMovePanel::OpenPanelOn(int abilityIndex) {
    // Stored before the event, so that a listener reading the field sees the same index as the one
    // it is passed.
    AbilityIndexSelected = abilityIndex;
    SetOpen(true);
    OpenAbilityPanel(abilityIndex);
}

void CollapsiblePowerMovePanel::ClosePanel() {
    SetOpen(false);
    CloseAbilityPanel();
}

void CollapsiblePowerMovePanel::SetOpen(bool isOpen) {
    // There is no check for a change of state, so going from tab to tab in an open panel plays the
    // opening sound each time.
    if (_soundController)
        _soundController->Play(isOpen ? Sound::CollapsableElementMaximize
                                      : Sound::CollapsableElementMinimize);
    _expandedPanel->SetActive(isOpen);
    _expandedArrow->SetActive(isOpen);
    _collapsedPanel->SetActive(!isOpen);
    _collapsedArrow->SetActive(!isOpen);
    _isOpen = isOpen;
}

}  // namespace Havrel
