/*
 * Binds the label found on or below the node, or makes one, and shows the component after each
 * text.
 */
#include "game/ui/widgets/basic/TextComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void TextComponent::Build(Builder<TextComponent>& ui) {
    if (!ui.SceneObject().GetComponentInChildren<Label>(true)) ui.AsText(TextRole::Line);
    ui->_label = ui;
}

void TextComponent::Write(std::string_view text) {
    _label->SetText(text);
    Show();
}

}  // namespace Havrel
