/*
 * Keeps a slider, its text and the stored value in step. Input from the slider or the step buttons
 * goes through `Change`, which stores the value, calls the virtual `SetProgress` and then raises
 * `ValueChanged`; a direct call of `SetProgress` doesn't raise it. `_isShowing` stops the slider's
 * own notices during an update from coming back as input.
 */
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"

#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Numbers.h"

namespace Havrel {

void NumericProgressBarComponent::Build(Builder<NumericProgressBarComponent>& ui) {
    // A slider that the scene object already has is used as it is, even an inactive one.
    if (!ui.SceneObject().GetComponentInChildren<Slider>(true)) ui.Bar();
    const Builder bar(*ui.Get<Slider>());
    ui->ProgressBar = bar;
    ui->ProgressText = bar.Number().FontSize(28).Centered().Cover();
}

void NumericProgressBarComponent::OnCreated() {
    if (UpdateOnValueChange)
        ProgressBar->ValueChanged += Bind<&NumericProgressBarComponent::OnSliderMoved>(this);
    UIComponent::OnCreated();
}

void NumericProgressBarComponent::SetProgress(float current, float max) { ShowProgress(current, max, max); }

void NumericProgressBarComponent::ShowProgress(float current, float max, float sliderMax) {
    // A lower maximum moves the slider, which isn't the player's doing.
    _isShowing = true;
    if (max <= 0) ProgressBar->SetMinValue(0);
    // Without a positive maximum the bar is shown full, as 1 of 1, while `CurrentValue` and `Max`
    // keep what they had.
    ProgressBar->SetMaxValue(max > 0 ? sliderMax : 1);
    ProgressBar->SetValueWithoutNotice(max > 0 ? current : 1);
    _isShowing = false;
    if (max > 0) {
        CurrentValue = current;
        Max = sliderMax;
    }

    if (!ProgressText) return;
    if (max > 0 && CurrentValueAsFraction) {
        // A value of 12 with a maximum of 10 reads "10/10" when capped and "12/10" when not.
        const double shown = CapDisplayValueAtMaxValue ? std::min(current, max) : current;
        ProgressText->SetText(ToText(shown) + "/" + ToText(static_cast<double>(max)));
    } else {
        ProgressText->SetText(max <= 0 || current >= max
                                  ? LocalizationUtil::Localize("IDS_CHAR_TOOL_MAX_TITLE")
                                  : ToText(current));
    }
}

void NumericProgressBarComponent::SetMinMaxText(float min, float max) const {
    if (_minText) _minText->SetText(ToText(min));
    if (_maxText) _maxText->SetText(ToText(max));
}

void NumericProgressBarComponent::OnSliderMoved(float value) {
    if (!_isShowing) Change(std::min(value, Max));
}

void NumericProgressBarComponent::Step(float direction) {
    // With a step of 5 and a maximum of 10, a step up from 9 ends at 10 and a step down from 3 at
    // 0.
    if (AutoManageStep) Change(std::max(std::min(CurrentValue + direction * _step, Max), 0.f));
}

void NumericProgressBarComponent::Change(float value) {
    CurrentValue = value;
    SetProgress(value, Max);
    ValueChanged(value);
}

}  // namespace Havrel
