/*
 * Lays out the two name popups and switches their shared controls between idle and busy. Each
 * `Build` adds its title, text and name part before it calls `AddControls`, so the spinner and
 * buttons come last in the dialog. `Initialize` works on the wired controls and therefore has to
 * come after `Build`.
 */
#include "game/ui/players/gamer-id/ChangeGamerIdPopupViews.h"

#include "game/services/social/gamer-id/GamerIdRules.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ChangeGamerIdBaseView::AddControls(ChangeGamerIdBaseView& view, const Builder<RectTransform>& dialog) {
    view._spinner = dialog.Spinner().AlignX(Align::Center).Hidden();
    view._confirmButton = dialog.PrimaryButton("Confirm", "IDS_GLOBAL_ID_POP_TAKE_BTN");
    view._closeButton = dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

// Ends with `SetProcessing(false)`, so that a popup starts idle: spinner hidden, both buttons
// usable.
void ChangeGamerIdBaseView::Initialize(Handler<> onConfirm, bool showCloseButton) const {
    SetAction(*_confirmButton, std::move(onConfirm));
    Activate(_closeButton, showCloseButton);
    SetProcessing(false);
}

// One flag drives all three controls, so the spinner is seen just while confirming and closing are
// blocked.
void ChangeGamerIdBaseView::SetProcessing(bool isProcessing) const {
    _spinner->SetActive(isProcessing);
    _closeButton->SetInteractable(!isProcessing);
    _confirmButton->SetInteractable(!isProcessing);
}

void ChangeGamerIdPopupView::Build(Builder<ChangeGamerIdPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_GLOBAL_ID_POP_TITLE");
    dialog.Paragraph("IDS_GLOBAL_ID_POP_DESC");
    ui->_alias = dialog.Add<CheckedField>("Alias");
    // One too many, so that the player is told why no more comes.
    ui->_alias->Input().CharacterLimit = GamerIdRules::MaxAliasLength + 1;
    AddControls(ui.Self(), dialog);
}

void CoppaChangeGamerIdPopupView::Build(Builder<CoppaChangeGamerIdPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_GLOBAL_ID_POP_TITLE");
    dialog.Paragraph("IDS_GLOBAL_ID_POP_PICK_DESC");
    // Name and reroll button share a row. The name is plain text here, so the player can't type
    // into it.
    const auto name = dialog.Well().Row();
    ui->_aliasText = name.Heading().Named("Alias").Grow();
    ui->_rerollButton = name.IconButton("Reroll", "refresh");
    AddControls(ui.Self(), dialog);
}

}  // namespace Havrel
