/*
 * Draws a countdown as a text and a ring that fills as the time runs out. Nothing here counts:
 * `SetTimer` redraws both from the two durations it is given, and `SetTimerEnded` hides the ring
 * and puts a closing text in place of the time. The button is optional and stays apart from the
 * time; it shows itself once it has an action.
 */
#include "game/ui/widgets/timers/TimerComponent.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"

namespace Havrel {

void TimerComponent::Build(Builder<TimerComponent>& ui) {
    ui.AsRow().On(Surface::Pill).Gap(Space::Tiny).Centered().AlignX(Align::Center);
    const auto clock = ui.Icon("shape circle", 32).Tint(Theme::Dimmed);
    const auto fill = clock.FillRing(32);
    fill->SetSprite(Theme::IconSprite("shape circle"));
    ui->_fillImage = fill;
    ui->_text = ui.Text().FontSize(30);
}

// The click is bound once, to a method that reads `_buttonAction` at each press, so a later
// `SetButtonAction` needs no new binding.
void TimerComponent::SetButton(const Builder<Button>& button) {
    _button = button.Hidden();
    button->Clicked.AddBoundCall({this, &TimerComponent::OnButtonPress});
}

void TimerComponent::SetTimer(std::int64_t msRemaining, std::int64_t msMax) const {
    if (_text) _text->SetText(ReadableTimeUtil::MilisecondsToReadable(msRemaining));
    ShowFill(msRemaining, msMax);
}

void TimerComponent::SetTimer(std::int64_t msRemaining, std::int64_t msMax, std::string_view preText) const {
    if (_text) {
        _text->SetVariable("Timer", ReadableTimeUtil::MilisecondsToReadable(msRemaining));
        _text->SetLocalizationKey(preText);
    }
    ShowFill(msRemaining, msMax);
}

void TimerComponent::ShowFill(std::int64_t msRemaining, std::int64_t msMax) const {
    // A whole of 0 counts as nothing left, which avoids the division and fills the ring. With
    // 15000 of 60000 left, `left` is 0.25 and the ring is filled to 0.75.
    const float left = msMax == 0 ? 0 : static_cast<float>(msRemaining) / static_cast<float>(msMax);
    if (_fillImage) _fillImage->ShowWithFill(1 - left);
}

void TimerComponent::SetTimerEnded(std::string_view endedText) const {
    Activate(_fillImage, false);
    if (_text) _text->SetLocalizationKey(endedText);
}

void TimerComponent::SetButtonAction(Handler<> action) {
    // Without a button the action is dropped, not kept for a button that is set later.
    if (!_button) return;
    _buttonAction = std::move(action);
    _button->Show();
}

void TimerComponent::SetButtonLocKey(std::string_view key) const {
    if (_button) _button->SetLocalizationKey(key);
}

void TimerComponent::OnButtonPress() const {
    // A copy: the action may reset the timer.
    const Handler<> action = _buttonAction;
    action();
}

void TimerComponent::ResetState() {
    if (_text) _text->ResetState();
    if (_fillImage) _fillImage->ResetState();
    if (_button) _button->HideAndReset();
    _buttonAction = Handler<>();
}

}  // namespace Havrel
