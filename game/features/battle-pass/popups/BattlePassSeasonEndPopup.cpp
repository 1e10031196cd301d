/*
 * Builds a dialog with a picture, a text and a single button that backs out, and loads the picture
 * when the popup is shown.
 */
#include "game/features/battle-pass/popups/BattlePassSeasonEndPopup.h"

#include "client-kit/navigation/PopupHandler.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattlePassSeasonEndPopupView::Build(Builder<BattlePassSeasonEndPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_BP_TRIAL_END_TITLE");
    ui->_background = dialog.Picture().Height(420).With<CdnImage>();
    dialog.Paragraph("IDS_BP_TRIAL_END_DESC");
    dialog.PrimaryButton("Continue", "IDS_BP_TRIAL_END_BTN").OnClick(&PopupViewBase::OnBackOut);
}

void BattlePassSeasonEndPopupHandler::OnShow() {
    // The view gets its link before the base class goes on with showing it.
    PopupView()->Initialize(_imageLink);
    PopupHandler::OnShow();
}

}  // namespace Havrel
