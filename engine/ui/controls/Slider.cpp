/*
 * Keeps a value within two limits and places the fill and the handle by its share of the range.
 * Pointer positions take the opposite way, from a share of the track to a value, and end in the
 * same setter.
 */
#include "engine/ui/controls/Slider.h"

namespace Ostrel {

void Slider::SetMinValue(float min) {
    if (std::isfinite(min)) _min = min;
    SetValue(_value);
}

void Slider::SetMaxValue(float max) {
    if (std::isfinite(max)) _max = max;
    SetValue(_value);
}

void Slider::SetValue(float value) {
    const float former = _value;
    SetValueWithoutNotice(value);
    if (_value != former) ValueChanged(_value);
}

void Slider::SetValueWithoutNotice(float value) {
    if (WholeNumbers) value = std::round(value);
    // The comparison is false for NaN, which so becomes the lower limit.
    _value = value > _min ? std::max(std::min(value, _max), _min) : _min;
    const float share = NormalizedValue();
    if (Fill) Fill->SetAnchorMax({share, Fill->AnchorMax().Y});
    if (Handle) Handle->SetAnchors({share, Handle->AnchorMin().Y}, {share, Handle->AnchorMax().Y});
}

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    SetValueWithoutNotice(_value);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    // Also makes sure that there is a handle to follow below. On a track from -100 to 100, a point
    // at 50 is a share of 0.75, or 7.5 between 0 and 10.
    if (!WantsDrag(event)) return;
    const RectTransform& track = *Handle->ParentRect();
    if (const auto point = track.ScreenToLocal(event.Position))
        SetNormalizedValue(InverseLerp(track.LocalRect().XMin(), track.LocalRect().XMax(), point->X));
}

}  // namespace Ostrel
