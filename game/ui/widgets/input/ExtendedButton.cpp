/*
 * Carries the button's colour change over to a list of further graphics, after the base class has
 * handled its own transition.
 */
#include "game/ui/widgets/input/ExtendedButton.h"

namespace Havrel {

void ExtendedButton::DoStateTransition(SelectionState state, bool isInstant) {
    Button::DoStateTransition(state, isInstant);
    if (Transition != Transition::ColorTint) return;
    // The state is used as the index, so this order has to match the values of SelectionState.
    const Color tints[] = {Colors.Normal, Colors.Highlighted, Colors.Pressed, Color::White(),
                           Colors.Disabled};
    for (const auto& graphic : ExtraTargetGraphic) {
        if (graphic)
            graphic->CrossFadeColor(tints[static_cast<int>(state)] * Colors.Multiplier,
                                    isInstant ? 0 : Colors.FadeDuration);
    }
}

}  // namespace Havrel
