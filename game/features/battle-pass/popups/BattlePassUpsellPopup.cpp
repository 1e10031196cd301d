/*
 * Builds one dialog for three kinds of offer and adapts it to the payload in Show. The buttons
 * send their Choice as a plain number: Info is dealt with in OnButton, and the others go to the
 * base handler, whose answer arrives in OnAnswered and runs the matching action of the payload.
 */
#include "game/features/battle-pass/popups/BattlePassUpsellPopup.h"

#include <string_view>

#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattlePassUpsellPopupView::Build(Builder<BattlePassUpsellPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title();
    ui->_image = dialog.Picture().Height(420).With<CdnImage>();
    ui->_timer = dialog.Add<TimerComponent>("Timer");
    ui->_premiumPerkDescription = dialog.Paragraph().Named("Perks");

    const auto buttons = dialog.Row().Gap(Space::Medium);
    buttons.IconButton("Info", "information-variant").OnClick(&QuestionPopupView::Answer, int{Info});
    buttons.PositiveButton("Buy", ui->_passButtonText)
        .Grow()
        .OnClick(&QuestionPopupView::Answer, int{BuyPass});
    ui->_premiumButton = buttons.PrimaryButton("BuyPremium", "IDS_BP_PREMIUM_PASS_TITLE")
                             .Grow()
                             .OnClick(&QuestionPopupView::Answer, int{BuyPremiumPass});
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void BattlePassUpsellPopupView::Show(const BattlePassUpsellPayload& payload) const {
    // Indexed by UpsellPass, so the order must be that of the enum: Hero is 0, Villain 1 and
    // Premium 2.
    static constexpr std::string_view Titles[] = {"IDS_BP_HERO_PASS_TITLE", "IDS_BP_VILLAIN_PASS_TITLE",
                                                  "IDS_BP_PREMIUM_PASS_TITLE"};
    const bool isPremium = payload.Pass == UpsellPass::Premium;
    _title->SetLocalizationKey(Titles[static_cast<int>(payload.Pass)]);
    _timer->SetTimer(payload.TimeLeft.Remaining, payload.TimeLeft.Duration, "IDS_BP_TIMER_SEASON_END_TITLE");
    _premiumPerkDescription->SetVariable("PassTiers", payload.PremiumTierSkips);
    _premiumPerkDescription->SetLocalizationKey(isPremium ? "IDS_BP_UPSELL_POP_PREMPASS_CONTENTS_1_TITLE"
                                                          : "IDS_BP_UPSELL_POP_PREMPASS_CONTENTS_TITLE");
    _passButtonText->SetLocalizedText(payload.PassCostString);
    // An offer of the premium pass hides the second button, so there the plain Buy button stands
    // for the premium pass and runs BuyPassAction.
    _premiumButton->SetActive(!isPremium);
    Activate(_image, isPremium);
    _image->Load(payload.UpSellImageCdnLink, "Failed to load image with path: [{}");
}

void BattlePassUpsellPopupHandler::OnButton(int answer) {
    // Info is kept from the base handler, as it opens something else and is no answer to the
    // offer.
    answer == BattlePassUpsellPopupView::Info ? _payload.ShopInfoPopupAction()
                                              : QuestionPopupHandler::OnButton(answer);
}

void BattlePassUpsellPopupHandler::OnAnswered(int answer) {
    // Every answer but BuyPass counts as the premium pass, so a new Choice needs a case of its own
    // here or in OnButton.
    answer == BattlePassUpsellPopupView::BuyPass ? _payload.BuyPassAction() : _payload.BuyPremiumPassAction();
}

}  // namespace Havrel
