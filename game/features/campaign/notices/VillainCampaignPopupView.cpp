/*
 * Lays out a popup with fixed texts and a single button. The button answers 0 like the back key,
 * and the popup's handler ignores the number.
 */
#include "game/features/campaign/notices/VillainCampaignPopupView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void VillainCampaignPopupView::Build(Builder<VillainCampaignPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_VILLAIN_CAMPAIGN_TITLE");
    dialog.Icon("item crest color=#D62F3C icon=skull", IconSize::Huge).AlignX(Align::Center);
    dialog.Paragraph("IDS_VILLAIN_CAMPAIGN_DESC").Centered();
    dialog.PrimaryButton("Ok", "IDS_VILLAIN_CAMPAIGN_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

}  // namespace Havrel
