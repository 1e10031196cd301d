#pragma once

#include "client-kit/components/UIComponent.h"
#include "engine/ui/controls/Slider.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A bar with its numbers.
class NumericProgressBarComponent : public UIComponent {
public:
    /// Takes the slider of its node, as of a `Bar(tone)`, else makes a bar. Puts the text on it.
    static void Build(Builder<NumericProgressBarComponent>& ui);

    Wired<Slider> ProgressBar;
    Linked<Label> ProgressText;
    /// Whether the text is "3/10", and not the value alone.
    bool CurrentValueAsFraction = true;
    bool CapDisplayValueAtMaxValue = false;
    /// Whether the buttons change the value, and whether dragging does.
    bool AutoManageStep = false;
    bool UpdateOnValueChange = true;

    float CurrentValue = 0;
    float Max = 0;
    /// After each change that the player makes.
    Event<float> ValueChanged;

    /// Without a maximum above 0 it is full, and says so.
    virtual void SetProgress(float current, float max);
    void SetMinMaxText(float min, float max) const;
    void SetStepAmount(int step) noexcept { _step = static_cast<float>(step); }
    void SetCapDisplayValueAtMaxValue(bool caps) noexcept { CapDisplayValueAtMaxValue = caps; }

    void ResetState() override {}
    void OnCreated() override;

protected:
    void ShowProgress(float current, float max, float sliderMax);
    void Step(float direction);

    Linked<Label> _minText;
    Linked<Label> _maxText;

private:
    void OnSliderMoved(float value);
    void Change(float value);

    float _step = 0;
    bool _isShowing = false;
};

}  // namespace Havrel
