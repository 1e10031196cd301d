/*
 * Lays an accent circle over a dimmed one; the focus shows or hides the upper one by its alpha, or
 * recolours it when `UseAlpha` is off.
 */
#include "game/ui/widgets/carousels/CarouselRadioButton.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CarouselRadioButton::Build(Builder<CarouselRadioButton>& ui) {
    ui.Size(28).Picture("shape circle").Tint(Theme::Dimmed);
    ui->_image = ui.Picture("shape circle").Tint(Theme::Accent);
}

void CarouselRadioButton::SetActive(bool focused) const {
    if (UseAlpha) return _image->SetAlpha(focused ? 1 : 0);
    _image->SetColor(focused ? FocusedColor : Unfocused);
}

}  // namespace Havrel
