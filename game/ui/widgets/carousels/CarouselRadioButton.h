#pragma once

#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

/// A dot that shows by its colour, or by being there at all, whether its page has the focus.
class CarouselRadioButton : public Component {
public:
    static void Build(Builder<CarouselRadioButton>& ui);

    Color FocusedColor = Theme::Accent;
    Color Unfocused = Theme::Dimmed;
    bool UseAlpha = true;

    void SetActive(bool focused) const;

private:
    Wired<Image> _image;
};

}  // namespace Havrel
