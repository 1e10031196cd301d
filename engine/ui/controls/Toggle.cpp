/*
 * Keeps the check mark in step with the state. A click goes through SetOn, which raises
 * ValueChanged after the check mark has changed, while enabling only shows the state again.
 */
#include "engine/ui/controls/Toggle.h"

namespace Ostrel {

void Toggle::SetOn(bool isOn) {
    if (_isOn == isOn) return;
    SetOnWithoutNotice(isOn);
    ValueChanged(isOn);
}

void Toggle::SetOnWithoutNotice(bool isOn) {
    _isOn = isOn;
    if (CheckMark) CheckMark->SetActive(isOn);
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    SetOnWithoutNotice(_isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (CanBeUsed()) SetOn(!_isOn);
}

}  // namespace Ostrel
