/*
 * Stacks a larger accent circle, hidden at first, and a smaller dimmed one, and switches both
 * together so that one of them shows and the other doesn't.
 */
#include "game/ui/widgets/carousels/CarouselDot.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CarouselDot::Build(Builder<CarouselDot>& ui) {
    ui.AsOverlay().Size(28);
    ui->_activatedState = ui.Icon("shape circle", 28).Named("Activated").Tint(Theme::Accent).Hidden();
    ui->_deactivatedState = ui.Icon("shape circle", 20).Named("Deactivated").Tint(Theme::Dimmed);
}

void CarouselDot::SetActiveState(bool active) const {
    _activatedState->SetActive(active);
    _deactivatedState->SetActive(!active);
}

}  // namespace Havrel
