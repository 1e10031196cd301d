#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// A button, its label and its picture, which are reset together.
class ButtonGroup : public Component {
public:
    /// Takes the button of its node with the first label in it, else makes it a primary button.
    static void Build(Builder<ButtonGroup>& ui);

    Wired<Ostrel::Button> Button;
    Wired<TextComponent> Text;
    Linked<ImageComponent> Image;

    void ResetState() const;
};

}  // namespace Havrel
