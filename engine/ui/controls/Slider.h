#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/controls/Selectable.h"

namespace Ostrel {

/// A value between two limits, shown from left to right. Without a handle it is a bar that only shows it.
class Slider : public Selectable, public IDragHandler {
public:
    /// Its right anchor follows the value.
    Linked<RectTransform> Fill;
    /// Travels across its parent.
    Linked<RectTransform> Handle;
    bool WholeNumbers = false;
    /// Raised only by a change, also by one that a new limit forces.
    ControlEvent<float> ValueChanged;

    float MinValue() const noexcept { return _min; }
    float MaxValue() const noexcept { return _max; }
    void SetMinValue(float min);
    void SetMaxValue(float max);

    /// A value beyond the limits becomes the limit, and one that is no number the lower limit.
    float Value() const noexcept { return _value; }
    void SetValue(float value);
    void SetValueWithoutNotice(float value);

    float NormalizedValue() const noexcept { return InverseLerp(_min, _max, _value); }
    void SetNormalizedValue(float share) { SetValue(Lerp(_min, _max, share)); }

    void OnEnabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    bool WantsDrag(const PointerEvent&) const override { return Handle && CanBeUsed(); }
    void OnDrag(const PointerEvent& event) override;

private:
    float _min = 0;
    float _max = 1;
    float _value = 0;
};

}  // namespace Ostrel
