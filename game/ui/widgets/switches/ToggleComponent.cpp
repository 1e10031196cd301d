/*
 * Switches between two linked objects and reports the new state if asked to. A press flips the
 * state with notice, unless an override action is set, which then runs instead.
 */
#include "game/ui/widgets/switches/ToggleComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ToggleComponent::Build(Builder<ToggleComponent>& ui) {
    if (ui.Rectangle().ChildCount() == 0) {
        ui.AsOverlay().On(Surface::Tile).Pad(Space::Tiny).Size(72);
        ui->On = ui.Picture("check").Named("On").Tint(Theme::Good).Hidden();
        ui->Off = ui.Area("Off");
    }
    ui.OnClick(&ToggleComponent::OnPressed);
}

void ToggleComponent::OnCreated() {
    if (SetDefaultStateOnAwake) SetState(DefaultState, false);
}

void ToggleComponent::SetState(bool active, bool notify) {
    // Without both objects nothing happens: the state stays and no one is told.
    if (!On || !Off) return;
    _currentState = active;
    On->SetActive(active);
    Off->SetActive(!active);
    // Raised last, so listeners find the state and both objects already changed.
    if (notify) Toggled(active);
}

void ToggleComponent::OnPressed() {
    // A copy: the action may replace itself.
    if (const Handler<> action = _overrideToggleAction) return action();
    SetState(!_currentState, true);
}

}  // namespace Havrel
