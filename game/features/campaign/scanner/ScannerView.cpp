/*
 * Shows the scanner in the map's corner and keeps its charges, timer and button in line with the
 * model. Initialize must come first, since the updates read the model it stores. Presses go out as
 * events, and the owner answers by calling the animations and updates. While the button is not
 * interactible its look is left alone, so a running search animation isn't cut off by a refresh.
 */
#include "game/features/campaign/scanner/ScannerView.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "data/time/TimeUtil.h"
#include "engine/ui/SortingLayer.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void ScannerView::Build(Builder<ScannerView>& ui) {
    // Over the shades of the map's other overlay.
    const auto corner =
        ui.Hud(SortingLayer::Ui, 1)
            .Column("Corner")
            .Gap(Space::Tiny)
            .Size(230, 260)
            .Pin(Align::End, Align::End, {-Space::Medium, Theme::BottomBarHeight + Space::Medium});
    ui->_corner = corner;
    const auto middle = corner.Overlay("Middle").Height(190);
    ui->_scannerRipples = middle.Add<ScannerRippleEffect>();
    const auto button = middle.Add<ScannerUIElement>("Scan").OnClick(&ScannerView::ButtonPressed);
    button.With<TutorialButton>()->TutorialButtonID = "MapScanner";
    ui->_scannerUIElement = button;

    const auto charges = corner.Pill("Charges").AlignX(Align::Center);
    ui->_charges = charges;
    ui->_chargesText = charges.Number("${numCharges}").FontSize(30);
    ui->_timer = corner.Add<TimerComponent>("Timer").OnClick(&ScannerView::TimerPressed);

    // Starts hidden; ToggleTimerToolTip opens and closes it, and a recovered charge closes it too.
    const auto tooltip =
        corner.Card("Refills").Size(560, 150).Pin(Align::End, Align::Start, {0, 165}).Hidden();
    ui->_timerTooltipContainer = tooltip;
    ui->_nextChargeTimeText = tooltip.Text().Named("Next");
    ui->_allChargesTimeText = tooltip.Text().Named("All");
}

void ScannerView::Initialize(Ref<ScannerModel> model) {
    _scannerModel = std::move(model);
    _scannerUIElement->Initialize(_scannerModel);
    UpdateView();
    UpdateNotificationMark();
}

void ScannerView::UpdateView() const {
    UpdateTimers();
    // The charges and the timer are refreshed even during a search; only the button waits.
    if (_isInteractible) _scannerUIElement->UpdateView();
}

void ScannerView::UpdateNotificationMark() const {
    _scannerUIElement->SetNotificationEnable(_scannerModel->CanBeUsed());
}

void ScannerView::UpdateTimers() const {
    Activate(_charges, _scannerModel->CanBeUsed());
    // The timer shows just for an active scanner that has run out of charges, so with some charges
    // left the refill time isn't on display here.
    Activate(_timer, _scannerModel->IsActive() && !_scannerModel->HasCharges());
    _chargesText->SetVariable("numCharges",
                              fmt::format("{}/{}", _scannerModel->NbCharges(), _scannerModel->MaxCapacity()));
    _chargesText->UpdateLocalizedText();
}

void ScannerView::SetTimer(std::int64_t timeRemaining, std::int64_t maxTime) const {
    const auto line = [](std::string_view key, std::int64_t time) {
        return LocalizationUtil::Localize(key) + " " + TimeUtil::FormatTimestampShort(time);
    };
    // Counts the charges still missing after the next one, and never drops below zero when the
    // scanner is full. With 2 of 5 charges it is 2, so 10 minutes left and 30 for a whole charge
    // give 10 + 30 * 2 = 70 minutes until all are back.
    const int afterNext = std::max(0, _scannerModel->MaxCapacity() - _scannerModel->NbCharges() - 1);
    _timer->SetTimer(timeRemaining, maxTime);
    _nextChargeTimeText->SetLocalizedText(line("IDS_LW_SCAN_CHARGE_NEXT_TITLE", timeRemaining));
    _allChargesTimeText->SetLocalizedText(
        line("IDS_LW_SCAN_CHARGE_ALL_TITLE", timeRemaining + maxTime * afterNext));
}

void ScannerView::SetInteractible(bool isInteractible) {
    // Only the flag and the button's input change here. The button's look catches up with the next
    // UpdateView or transition.
    _isInteractible = isInteractible;
    _scannerUIElement->SetInteractible(isInteractible);
}

void ScannerView::PlayTransition(ScannerState transition) {
    // UpdateView runs as the follow-up, so the button settles in whatever state the model has by
    // then.
    _scannerUIElement->PlayAnimationState(transition, Bind<&ScannerView::UpdateView>(this));
}

void ScannerView::PlayOneChargeRecoveryAnimation() {
    // During a search the recovery animation is left out, as it would replace the searching one;
    // the counts are updated either way.
    if (_isInteractible) PlayTransition(ScannerState::RecoverOneCharge);
    Activate(_timerTooltipContainer, false);
    UpdateTimers();
}

void ScannerView::PlayPressAnimation(Handler<> done) const {
    // No follow-up is given for the button, which goes on searching. It is the ripple that reports
    // the end through the callback.
    _scannerUIElement->PlayAnimationState(ScannerState::UseCharge);
    _scannerRipples->PlayGenericRipples(std::move(done));
}

void ScannerView::PlayRarityRipples(Handler<> overLandmark, Handler<> done) const {
    _scannerRipples->PlayRarityRipple(std::move(overLandmark), std::move(done));
}

}  // namespace Havrel
