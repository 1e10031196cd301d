/*
 * Stacks a picture, a reward text and a Go button, which a caller then fills through Initialize.
 */
#include "game/features/events/entries/HubContent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void HubContent::Build(Builder<HubContent>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Medium);
    ui->_imageComponent = ui.Picture().Height(300);
    ui->_rewardDescriptionText = ui.Paragraph().Named("Reward");
    ui->_button = ui.PrimaryButton("Go", "IDS_QST_GO_BTN");
}

void HubContent::Initialize(Handler<> buttonPressed, bool preview, std::string_view rewardDescription) const {
    // After two calls, one press runs both handlers.
    _button->Clicked += std::move(buttonPressed);
    // A later call with preview false enables the button.
    _button->SetInteractable(!preview);
    _rewardDescriptionText->SetText(rewardDescription);
}

}  // namespace Havrel
