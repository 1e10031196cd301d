/*
 * Wires a button and its first label, whose own node receives the text component; the picture is
 * optional, hence the check before it is reset.
 */
#include "game/ui/widgets/basic/ButtonGroup.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ButtonGroup::Build(Builder<ButtonGroup>& ui) {
    if (!ui.SceneObject().GetComponent<Ostrel::Button>()) ui.AsButton(Tone::Primary, "");
    ui->Button = ui;
    ui->Text = Builder(*ui.Get<Label>());
}

void ButtonGroup::ResetState() const {
    Button->SetInteractable(true);
    Button->Clicked.RemoveAllListeners();
    Text->ResetState();
    if (Image) Image->ResetState();
}

}  // namespace Havrel
